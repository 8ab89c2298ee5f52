#include "game/economy/screens/BuyBoosterPopupController.h"

#include "engine/ui/Text.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/ResourceManager.h"
#include "game/data/TableBooster.h"
#include "game/economy/UITopbarManager.h"
#include "game/level/GameplayManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/texts/I18nExtension.h"
#include "game/ui/ways/UIUtils.Shop.h"

using Gameplay::GameplayManager;

REGISTER(BuyBoosterPopupController)

static BOOST_TYPE GetKind() {
	return GameplayManager::Instance()->CurrentBuyBoosterPopupType;
}

void BuyBoosterPopupController::UpdateUI() {
	Base::UpdateUI();
	btnBuy->onClick.Add(this, &BuyBoosterPopupController::OnPressed_Buy);
	if (const BoosterItemCfg* booster = GameUtils::GetBoosterItemCfg(GetKind())) {
		I18nExtension::SetTextI18n(titleText, booster->name);
		I18nExtension::SetTextI18n(contentText, booster->des);
		ResourceManager::LoadSpriteFromCommonAtlas(booster->img, {this, [this](Sprite* sprite) { imageBoost->SetSprite(sprite); }});
	}
	ChooseQuantity();
}

void BuyBoosterPopupController::OnShow() {
	Base::OnShow();
	UITopbarManager::ShowTopBarGem();
}

void BuyBoosterPopupController::ChooseQuantity() {
	static const BoosterItemCfg usual;
	const BoosterItemCfg* found = GameUtils::GetBoosterItemCfg(GetKind());
	const BoosterItemCfg& booster = found ? *found : usual;
	int gems = DataManager::GetDataCurrency()->GetGems();
	numberBuy = gems >= booster.costX3 ? 3 : gems >= booster.costX2 ? 2 : 1;
	priceBoost = numberBuy == 3 ? booster.costX3 : numberBuy == 2 ? booster.costX2 : booster.costX1;
	gemNeededText->SetText(std::to_string(priceBoost));
	I18nExtension::SetTextI18n(txtBuy, "IAP/buy_quantity", {{"NUM", std::to_string(numberBuy)}});
}

void BuyBoosterPopupController::OnPressed_Buy() {
	int gems = DataManager::GetDataCurrency()->GetGems();
	if (gems < priceBoost) {
		UIUtils::OpenSmallIAP(priceBoost - gems);
		return;
	}
	AddNumBoostByType();
	OnPressed_Close();
}

void BuyBoosterPopupController::AddNumBoostByType() {
	AnalyticDatas datas = {{"location", GameUtils::InSceneMap() ? "LEVEL_SCREEN" : "GAMEPLAY"}, {"change_type", "BUY_BOOST"},
		{"detail", std::string(NameOf(GetKind()))}};
	DataCurrency* wallet = DataManager::GetDataCurrency();
	wallet->AddBooster(GetKind(), numberBuy, datas, CURRENCY_CHANGE_TYPE::PURCHASE);
	wallet->CostGem(priceBoost, datas); // which also tells of the boosters
}

// In a level it took the place of the pause popup, which comes back.
void BuyBoosterPopupController::OnPressed_Close() {
	if (GameplayManager::IsHeld()) {
		Close([] { GameplayManager::Instance()->OpenPopup(GAMEPLAY_POPUP_TYPE::PAUSE); });
		return;
	}
	Base::OnClickBtnClose();
}
