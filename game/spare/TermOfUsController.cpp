/*
 * Shows the terms in a native popup until they are accepted. CheckShowTermOfUs opens it when the
 * key isn't stored. One button opens the policy and then the popup again; the other stores the key
 * and lets DownloadController check its resources.
 */
#include "game/spare/TermOfUsController.h"

#include "engine/device/Device.h"
#include "game/data/DataUtils.h"
#include "game/data/DownloadController.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/ui/popups/NativePopupData.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/texts/I18nExtension.h"

bool TermOfUsController::CheckShowTermOfUs() {
	// Only the key's presence counts, not its value.
	if (DataUtils::HasKey(Key_Term)) {
		return false;
	}
	OnShowTermOfUsAndroid();
	return true;
}

void TermOfUsController::OnShowTermOfUsAndroid() {
	UIUtils::NativePopup({
		.title = I18nExtension::GetTextI18n("term_of_use_title"),
		.message = I18nExtension::GetTextI18n("term_of_use_msg"),
		.positiveBtn = I18nExtension::GetTextI18n("accept_term"),
		.negativeBtn = I18nExtension::GetTextI18n("read_term"),
		.onPositiveBtn = OnClickAccept,
		.onNegativeBtn = OnClickReadTerm,
	});
}

void TermOfUsController::OnClickReadTerm() {
	Device::Open(GameConfigManager::GetGlobal().link_policy);
	OnShowTermOfUsAndroid();
}

void TermOfUsController::OnClickAccept() {
	DataUtils::SetInt(Key_Term, 1);
	// Without a controller the acceptance is stored all the same.
	if (DownloadController* start = DownloadController::Instance()) {
		start->OnCheckDownloadResource();
	}
}
