#pragma once

#include "engine/ui/PointerEvent.h"
#include "game/seasons/EventPopupData.h"
#include "game/shop/screens/OfferPopup.h"

#include <memory>
#include <vector>

class EventPopupBtnController;
class EventPopupMsgInfor;
class Image;

// The window of a popup that the server announces. Depending on its template it has a picture, up to two buttons, the time that is left,
// and a tick by which the player doesn't see it again. Once it is closed, the map goes on with what it shows by itself.
class EventPopupController : public OfferPopup, public TakesPress {
public:
	// Opens the popup's window. With onCloseNotBuy, that follows when the player closes it without taking the pack, and the map doesn't go
	// on. False when the window can't be made; then its downloaded file is deleted, since it may be damaged, and fetched anew later.
	static bool Open(const EventPopupData& popup, Action<> onCloseNotBuy = {});

	void Init(const EventPopupData& popup);
	const EventPopupData& GetData() const { return data; }
	void SetActionNotBuy(Action<> action);
	using OfferPopup::TakePack;

	void OnClickBtnClose() override;
	// Closes the window after a tap on one of its buttons. checkListPopup: the map goes on with what it shows by itself; false when the
	// button has opened something.
	void OnHideBack(bool checkListPopup);

	Sprite* GetSpriteBtn(EVENT_POPUP_BTN_COLOR color) const;
	// Hides all bubbles but this one. -1: all.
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
	bool isLeadingElsewhere = false; // there is an action for players who don't take the pack

	Ref<EventPopupBtnController> btnController0;
	Ref<EventPopupBtnController> btnController1;
	Ref<Sprite> sprBtnGreen;
	Ref<Sprite> sprBtnBlue;
	Ref<Sprite> sprBtnRed;
	Ref<Sprite> sprBtnYellow;
	Ref<Image> imgBG;
	Ref<Node> waiting; // seen until the picture is there
	Ref<Node> gift;    // shown within it when no picture comes
	Ref<Node> countDownRoot;
	Ref<Text> txtCountDown;
	Ref<Node> endCountDownRoot; // in its place when the time is over, and for a popup that doesn't end
	Ref<Node> settingRoot;
	Ref<Button> btnSetting;
	Ref<Text> txtSetting;
	Ref<Node> imgSetting; // the tick
	std::vector<Ref<EventPopupMsgInfor>> eventPopupMsgInfors;

	COMPONENT(EventPopupController, OfferPopup, btnController0, btnController1, sprBtnGreen, sprBtnBlue, sprBtnRed, sprBtnYellow, imgBG, waiting, gift,
		countDownRoot, txtCountDown, endCountDownRoot, settingRoot, btnSetting, txtSetting, imgSetting, eventPopupMsgInfors)
};
