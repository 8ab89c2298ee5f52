#include "game/shop/screens/UIBuyFeedBack.h"

#include "engine/ui/DropDown.h"
#include "engine/ui/InputField.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/GameConfigManager.h"
#include "game/shop/TableFakeIAP.h"
#include "game/ui/screens/TipText.h"

REGISTER(UIBuyFeedBack)

bool UIBuyFeedBack::NeedOpenBuyFeedBack() {
	auto table = GameConfigManager::Get<TableFakeIAP>();
	return table && table->enableFeedBackPopup == 1;
}

void UIBuyFeedBack::OnStart() {
	btnOk->onClick.Add(this, &UIBuyFeedBack::OnClickBtnOk);
	feedBackDropDown->onChanged.Add(this, &UIBuyFeedBack::OnChosen);
}

void UIBuyFeedBack::OnChosen(int answer) {
	currentSelectIdx = answer;
	auto table = GameConfigManager::Get<TableFakeIAP>();
	if (table && answer + 1 == int(table->feedBackComboBox.size())) {
		feedBackDropDown->node->SetActive(false);
		inputField->node->SetActive(true);
		inputField->Focus();
	}
}

// Only the answer's number is told. What the player types stays here.
void UIBuyFeedBack::OnClickBtnOk() {
	for (Button* button : {btnOk.Get(), btnClose.Get(), btnOutSide.Get()}) {
		button->SetInteractable(false);
	}
	TipText::Create(btnOk->node, TipDirection::Up, "thank_for_feedback", {.onEnd = {this, &UIBuyFeedBack::OnThanked}});
	GameAnalyticManager::TrackEvent("BUY_FEEDBACK", {{"idx", std::to_string(currentSelectIdx)}, {"msg", ""}});
}

void UIBuyFeedBack::OnThanked() {
	btnClose->SetInteractable(true);
	btnOutSide->SetInteractable(true);
	Tween::DelayedCall(0.5f, {this, [this] { OnClickBtnClose(); }});
}
