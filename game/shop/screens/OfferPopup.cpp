#include "game/shop/screens/OfferPopup.h"

#include "game/economy/UITopbarManager.h"
#include "game/ui/popups/UIUtils.h"

REGISTER(OfferPopup)

void OfferPopup::OnShow() {
	if (const auto* type = GetArgs<POPUP_SHOW_TYPE>()) {
		popup_show_type = *type;
	}
	Base::OnShow();
}

void OfferPopup::OnClickBtnClose() {
	Action<> leave = isBuy ? Action<>() : std::exchange(closeNotBuyAction, {});
	Base::OnClickBtnClose();
	RestoreTopBar();
	leave();
}

bool OfferPopup::TakePack(PackSetup pack, const Component* button) {
	if (isBuy) {
		return false;
	}
	isBuy = true; // before the claim, which may come at once
	isBuy = UIUtils::TakePack(std::move(pack), button->node);
	if (isBuy) {
		UIUtils::GetOrCreateComponent<CanvasGroup>(node)->SetInteractable(false);
	}
	return isBuy;
}

void OfferPopup::OnClaimed() {
	if (UIUtils::AskBuyer(onHideCallBack)) {
		onHideCallBack = {};
	}
	OnClickBtnClose();
}

AnalyticDatas OfferPopup::GetReport(IN_APP_POPUP offer, int restId) const {
	AnalyticDatas report = {{"show_type", std::string(NameOf(popup_show_type))}, {"show_name", std::string(NameOf(offer))}};
	if (restId != 0) {
		report["rest_id"] = restId;
	}
	return report;
}

void OfferPopup::RestoreTopBar() {
	if (std::exchange(hasTopBar, false)) {
		UITopbarManager::UpdateTopBarState();
	}
}
