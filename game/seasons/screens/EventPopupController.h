#pragma once

#include "engine/ui/PointerEvent.h"
#include "game/seasons/EventPopupData.h"
#include "game/shop/screens/OfferPopup.h"

#include <memory>
#include <vector>

class EventPopupBtnController;
class EventPopupMsgInfor;
class Image;

// The window of a popup that the server announces: a picture, up to two buttons, the time that is left, and a tick for who
// doesn't want to see it again. Its template says which of these it has. Closing it goes on with what the map shows by itself.
class EventPopupController : public OfferPopup, public TakesPress {
public:
	// Every way to such a window leads through here. onCloseNotBuy comes in place of the map's next step when the player hasn't
	// taken the pack. False when there is no such window: then a damaged download is gone, and is fetched anew.
	static bool Open(const EventPopupData& popup, Action<> onCloseNotBuy = {});

	void Init(const EventPopupData& popup);
	const EventPopupData& GetData() const { return data; }
	void SetActionNotBuy(Action<> action);
	using OfferPopup::TakePack;

	void OnClickBtnClose() override;
	// For its buttons. False: something else was opened that goes on by itself.
	void OnHideBack(bool checkListPopup);

	Sprite* GetSpriteBtn(EVENT_POPUP_BTN_COLOR color) const;
	// Only this bubble may stay. -1: none.
	void OnClickMsgInfor(int bubbleId);
	void OnPointerDown(const PointerEvent&) override { OnClickMsgInfor(-1); }

protected:
	void OnStart() override;

private:
	void ShowTemplateData();
	std::shared_ptr<void> AwaitPicture();
	void ShowPicture(Sprite* picture);
	void UpdateSetting(const EventPopupCfg& config);
	void OnClickBtnSetting();
	void SaveEventPopupSetting();
	bool StartCountDown(const EventPopupCondition& condition);
	Routine CountDown(EventPopupCondition condition);
	void OnCountDown(const std::string& time);
	void OnEndCountDown();

	EventPopupData data;
	bool isLeadingElsewhere = false; // SetActionNotBuy

	Ref<EventPopupBtnController> btnController0;
	Ref<EventPopupBtnController> btnController1;
	Ref<Sprite> sprBtnGreen;
	Ref<Sprite> sprBtnBlue;
	Ref<Sprite> sprBtnRed;
	Ref<Sprite> sprBtnYellow;
	Ref<Image> imgBG;
	Ref<Node> waiting; // seen until the picture is there
	Ref<Node> gift;    // in it, when none comes
	Ref<Node> countDownRoot;
	Ref<Text> txtCountDown;
	Ref<Node> endCountDownRoot;
	Ref<Node> settingRoot;
	Ref<Button> btnSetting;
	Ref<Text> txtSetting;
	Ref<Node> imgSetting; // the tick
	std::vector<Ref<EventPopupMsgInfor>> eventPopupMsgInfors;

	COMPONENT(EventPopupController, OfferPopup, btnController0, btnController1, sprBtnGreen, sprBtnBlue, sprBtnRed, sprBtnYellow, imgBG, waiting, gift,
		countDownRoot, txtCountDown, endCountDownRoot, settingRoot, btnSetting, txtSetting, imgSetting, eventPopupMsgInfors)
};
