#include "game/shop/screens/PurchaseUnicornController.h"

#include "engine/values/Clock.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/services/AIHelpServiceManager.h"
#include "game/shop/OfferTimes.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

REGISTER(PurchaseUnicornController)

// True when it is due. Notes at once when it may come the next time.
static bool NeedShowUnicornPopup() {
	constexpr const char* nextTime = "unicorn_time";
	constexpr float muchMoney = 32;
	const TableGlobal& settings = GameConfigManager::GetGlobal();
	DataManagerBase& store = DataManager::GetCommon();
	DateTime next = OfferTimes::Get(store, nextTime, settings.unicorn_popup_show_interval).value_or(DateTime());
	if (settings.unicorn_popup_show == 0 || DataManager::GetDataCurrency()->GetTotalMoneySpent() <= muchMoney || next > Clock::Now()) {
		return false;
	}
	OfferTimes::Set(store, nextTime, settings.unicorn_popup_show_interval);
	return true;
}

Action<> PurchaseUnicornController::CheckShowUnicornPopup(Action<> nextAction) {
	return [nextAction] {
		if (NeedShowUnicornPopup()) {
			PopupManager::OpenPopupWindows(UIConstants::UIPurchaseUnicorn, {.onHideCallBack = nextAction});
		} else {
			nextAction();
		}
	};
}

void PurchaseUnicornController::OnStart() {
	btnOk->onClick.Add(this, &PurchaseUnicornController::OnClickBtnClose);
	btnSupport->node->SetActive(AIHelpServiceManager::aiHelpInited);
	btnSupport->onClick.Add(Action<>(this, [this] {
		AIHelpServiceManager::ShowConversationWithConfig();
		OnClickBtnClose();
	}));
}
