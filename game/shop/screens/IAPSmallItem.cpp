#include "game/shop/screens/IAPSmallItem.h"

#include "engine/ui/Button.h"
#include "game/shop/screens/IAPSmallController.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/ways/UIUtils.Shop.h"

REGISTER(IAPSmallItem)

void IAPSmallItem::Show(IAPSmallController* popup, const IAPItemCfg* pack, bool hasBonus) {
	controller = popup;
	Init(pack, nullptr);
	UpdateUI();
	IsViewMore(!pack);
	if (pack && hasBonus) {
		for (const GameRewardItem& line : pack->reward2) {
			GameRewards::AdToListReward(currentRewards.config, line);
		}
		ShowHearts(currentRewards.config);
	}
}

void IAPSmallItem::OnClickBuyBtn() {
	AudioManager::PlaySoundBtn();
	controller->Buy(currentRewards, btnBuy);
}

void IAPSmallItem::OnClickBtnMore() {
	controller->OnClickBtnClose();
	UIUtils::OpenStoreTab(-1, STORE_TYPE::BUNDLE, {}, true);
}
