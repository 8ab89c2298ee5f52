#include "game/shop/screens/BoosterItem.h"

#include "engine/ui/Button.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/BOOST_TYPE.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/DataManagerEvent.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableStoreCommon.h"
#include "game/level/ConfigsManager.h"
#include "game/shop/screens/BoosterController.h"
#include "game/shop/screens/StoreController.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/ui/effects/GetWorldPos.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"
#include "game/ui/ways/UIUtils.Shop.h"

REGISTER(BoosterItem)

// The boosters that lessons give away, and how they call the buttons to tap.
static constexpr struct {
	BOOST_TYPE type;
	const char* lesson;
	const char* button;
} GIVEN_AWAY[] = {
	{BOOST_TYPE::MONEY_MAKER, "buy_double_coin", "boost_doublecoin"},
	{BOOST_TYPE::TEFLON, "buy_teflon", "boost_teflon"},
	{BOOST_TYPE::FLASH_FRY, "buy_flashfry", "boost_flash"},
};

static int GetDiscount() {
	auto settings = GameConfigManager::Get<TableStoreCommon>();
	return settings ? settings->rotationalSales : 0;
}

void BoosterItem::Init(const BoosterItemCfg& cfg, BoosterController* tab, StoreController* store) {
	boosterItemCfg = cfg;
	boosterController = tab;
	storeController = store;
	UpdateUI();
	UpdateSales(false);
	for (const auto& given : GIVEN_AWAY) {
		if (given.type == GetBooster()) {
			btnBuy->node->Add<GetWorldPos>()->ConfigureName = given.button;
		}
	}
}

void BoosterItem::OnStart() {
	btnBuy->onClick.Add(this, &BoosterItem::OnClickBuyBtn);
	btnNote->onClick.Add(this, &BoosterItem::OnClickBtnNote);
	btnLock->onClick.Add(this, &BoosterItem::OnClickBtnNote);
	DataManagerEvent::onCurrencyChange.Add(this, &BoosterItem::UpdateQuantity);
}

// --- what it shows ---

void BoosterItem::UpdateUI() {
	isLock = !GameUtils::IsBoostUnlocked(GetBooster());
	I18nExtension::SetTextI18n(txtName, boosterItemCfg.name);
	I18nExtension::SetTextI18n(txtReward, "IAP/buy_quantity", {{"NUM", std::to_string(boosterItemCfg.rewards)}});
	I18nExtension::SetTextI18n(txtSale, "IAP/sales_text", {{"VAL", std::to_string(GetDiscount())}});
	imgIcon->SetSprite(StoreController::GetSprite(boosterItemCfg.img));
	for (Node* part : {btnBuy->node, btnNote->node, txtReward->node, imgQuantity.Get()}) {
		part->SetActive(!isLock);
	}
	btnLock->node->SetActive(isLock);
	UpdateQuantity();
}

void BoosterItem::UpdateQuantity() {
	txtQuantity->SetText(DataManager::GetDataCurrency()->GetBooster(GetBooster()));
}

void BoosterItem::UpdateSales(bool isOnSale) {
	isSales = isOnSale;
	imgSale->SetActive(isSales && !isLock);
	float discount = isSales ? GetDiscount() / 100.f * boosterItemCfg.costX3 : 0;
	boosterCost = int(boosterItemCfg.costX3 - discount);
	txtPrice->SetText(boosterCost);
	CheckBoosterTutorial();
	imgPrice->SetActive(boosterCost > 0);
}

void BoosterItem::CheckBoosterTutorial() {
	for (const auto& given : GIVEN_AWAY) {
		if (given.type == GetBooster() && TutorialMapManager::IsShowingTut(given.lesson) && DataManager::GetDataModel()->tutorial->GetInt(given.lesson) != 1) {
			I18nExtension::SetTextI18n(txtPrice, "FREE");
			boosterCost = 0;
			storeController->SetNeedCallAutoPopup(); // the lesson has ended the map's chain
		}
	}
}

// --- buying ---

void BoosterItem::OnClickBuyBtn() {
	if (purchase.IsSecond()) {
		return;
	}
	AudioManager::PlaySoundBtn();
	int shown = boosterCost;
	UpdateSales(isSales);
	if (boosterCost != shown) {
		return; // the lesson in which it was free is over: the player sees the price first
	}
	DataCurrency* wallet = DataManager::GetDataCurrency();
	if (int missing = boosterCost - wallet->GetGems(); missing > 0) {
		UIUtils::OpenSmallIAP(missing);
		return;
	}
	AnalyticDatas datas = {{"location", "SHOP"}, {"change_type", "BUY_BOOST"}};
	wallet->AddBooster(GetBooster(), boosterItemCfg.rewards, datas, CURRENCY_CHANGE_TYPE::PURCHASE);
	datas["detail"] = std::string(NameOf(GetBooster()));
	wallet->CostGem(boosterCost, datas); // which also tells of the boosters: UpdateQuantity runs
	purchase.Note();
	PlayAnimation();
}

void BoosterItem::BuyBoostTutorial() {
	purchase.Note();
	DataManager::GetDataCurrency()->AddBooster(GetBooster(), boosterItemCfg.rewards, {{"location", "SHOP"}, {"change_type", "BUY_BOOST_TUTORIAL"}});
	UpdateQuantity();
	PlayAnimation();
}

// The new boosters rise from the shelf, and the number that the player has jumps.
void BoosterItem::PlayAnimation() {
	constexpr float seconds = 1;
	Node* copy = imgIcon->node->Clone(imgIcon->node->GetParent());
	Node* label = txtReward->node->Clone(copy);
	label->SetLocalPosition({});
	Tween::MoveLocalY(copy, copy->GetLocalPosition().y + 50, seconds).OnComplete({copy->Get<Image>(), [copy] { copy->Destroy(); }});
	Tween::Fade(copy->Get<Image>(), 0, seconds).SetEase(Ease::InQuad);
	Tween::PunchScale(imgQuantity, {0.3f, 0.3f, 0}, 0.4f, 2);
}

// --- what it is for ---

void BoosterItem::OnClickBtnNote() {
	AudioManager::PlaySoundBtn();
	if (isLock) {
		ShowBoosterNote();
		return;
	}
	std::map<std::string, std::string> values;
	if (GetBooster() == BOOST_TYPE::HAPPY_HOUR) {
		values["TIME"] = std::to_string(Gameplay::ConfigsManager::Instance()->GetRushHourBoostTime());
	}
	boosterController->ToggleMsg(btnNote->node, boosterItemCfg.des, values);
}

void BoosterItem::ShowBoosterNote() {
	boosterController->ToggleMsg(btnLock->node, "Booster/UnlockAt",
		{{"LEVEL", std::to_string(boosterItemCfg.unlockLvl)}, {"RES_NAME", APIItemMapSupport::GetNameRestI18(boosterItemCfg.unlockRes)}});
}
