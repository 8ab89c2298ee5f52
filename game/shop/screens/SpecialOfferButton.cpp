#include "game/shop/screens/SpecialOfferButton.h"

#include "game/data/GameConfigManager.h"
#include "game/shop/SpecialOfferManager.h"
#include "game/shop/TableSpecialOffer.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(SpecialOfferButton)

void SpecialOfferButton::OnStart() {
	Base::OnStart();
	if (auto table = GameConfigManager::Get<TableSpecialOffer>()) {
		I18nExtension::SetTextI18n(txtSale, "IAP/special_sale", {{"VAL", std::to_string(table->discount)}});
	}
}

void SpecialOfferButton::Refresh() {
	bool isShown = SpecialOfferManager::CanShowButton();
	Show(isShown ? SpecialOfferManager::GetSecondsLeft() : 0);
	if (!isShown) {
		SpecialOfferManager::CheckIfNeedIgnoredTime();
	}
}

void SpecialOfferButton::OnClickButton() {
	if (UIUtils::CheckInternet()) {
		PopupManager::OpenPopupWindows(UIConstants::UISpecialOffer);
	}
}
