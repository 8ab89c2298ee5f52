#pragma once

#include "game/data/BOOST_TYPE.h"
#include "game/ui/popups/UIPopWindows.h"

#include <optional>
#include <vector>

class ChooseBoostItem;
class ScrollView;

// A booster that the team can be asked for.
struct ChooseBoostData {
	BOOST_TYPE type = BOOST_TYPE::MONEY_MAKER;
	std::string img;  // in the common atlas
	std::string name; // a key
	RECORD(type, img, name)
};
struct ChooseBoostDataCfg {
	std::vector<ChooseBoostData> chooseBoostDatas;
	RECORD(chooseBoostDatas)
};

// Asks which booster the team is to give.
class ChooseBoostController : public UIPopWindows {
public:
	static inline std::optional<ChooseBoostData> chooseBoostData; // the chosen one, for onSend

	void OnShow() override;
	// Shows the boosters. onSend is called when the player has chosen and the popup is closed.
	void InitData(Action<> onSend);
	void OnSelect(ChooseBoostItem* item);

protected:
	void OnStart() override;

private:
	void OnClickBtnSend();

	Action<> onSend;
	std::vector<Ref<ChooseBoostItem>> listBoostItem;

	Ref<Button> btnSend;
	Ref<ScrollView> scrollBoost;
	Ref<ChooseBoostItem> chooseBoostItem;
	ChooseBoostDataCfg datas;

	COMPONENT(ChooseBoostController, UIPopWindows, btnSend, scrollBoost, chooseBoostItem, datas)
};

class ChooseBoostItem : public Component {
public:
	ChooseBoostData data;

	void Init(const ChooseBoostData& boost, ChooseBoostController* controller);
	void Mark(bool isChosen);

private:
	Ref<Text> txtName;
	Ref<Image> imgIcon;
	Ref<Node> imgMark;
	Ref<Button> btnChoose;

	COMPONENT(ChooseBoostItem, Component, txtName, imgIcon, imgMark, btnChoose)
};
