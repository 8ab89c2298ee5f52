#include "game/upgrades/screens/UpgradeConvertController.h"

#include "engine/ui/Image.h"
#include "game/data/DataRestaurant.h"
#include "game/data/ResourceManager.h"
#include "game/data/UpgradeCfg.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(UpgradeConvertController)

void UpgradeConvertController::OnCreate() {
	Base::OnCreate();
	if (Instance && !Instance->node->IsDoomed()) {
		node->Destroy();
		return;
	}
	Instance = this;
	callBack = {this, [this] { btnUpgrade->Click(); }};
}

void UpgradeConvertController::Init(std::shared_ptr<DataRestaurant> dataRestaurant, const UpgradeData& upgradeData, int gemQuanity, Action<> cb) {
	int coins = dataRestaurant->GetCoins();
	txtCurrent->SetText(I18nExtension::GroupDigits(upgradeData.costCoin - coins));
	txtCoin->SetText(I18nExtension::GroupDigits(coins));
	for (Node* part : {imgCoin->node, txtCoin->node, plus->node}) {
		part->SetActive(coins > 0);
	}
	txtGem->SetText(gemQuanity);
	ResourceManager::LoadIconCoin(dataRestaurant->Id, {this, [this](Sprite* coin) {
		iconCoin->SetSprite(coin);
		imgCoin->SetSprite(coin);
	}});
	btnUpgrade->onClick.Clear();
	btnUpgrade->onClick.Add(this, [this, cb] {
		cb();
		OnClickBtnClose();
	});
}
