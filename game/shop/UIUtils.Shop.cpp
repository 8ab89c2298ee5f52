#include "game/shop/UIUtils.Shop.h"

#include "game/level/GameplayManager.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"

void UIUtils::VisitShopNotice(Action<> callBack, bool needCoin) {
	if (!callBack) {
		callBack = [] { OpenStoreTab(Gameplay::GameplayManager::CurrentRestaurant); };
	}
	ShowMsgBox({
		.chooseYes = std::move(callBack),
		.message = needCoin ? "not_enough_coin_msg" : "not_enough_gem_msg",
		.title = needCoin ? "title_need_coin" : "title_need_gem",
		.yesText = "OK",
	});
}
