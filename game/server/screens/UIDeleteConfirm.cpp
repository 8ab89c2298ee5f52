#include "game/server/screens/UIDeleteConfirm.h"

#include "engine/values/Strings.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/server/APIHandler.h"
#include "game/server/APIServerManager.h"
#include "game/server/AccountCommands.h"
#include "game/server/screens/ConnectPopup.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

REGISTER(UIDeleteConfirm)

void UIDeleteConfirm::OnCreate() {
	Base::OnCreate();
	btnDelete->onClick.Add(this, &UIDeleteConfirm::OnClickDelete);
	btnCancel->onClick.Add(this, &UIDeleteConfirm::OnClickBtnClose);
	input->onEndEdit.Add(this, &UIDeleteConfirm::CheckWord);
	CheckWord("");
}

void UIDeleteConfirm::CheckWord(const std::string& word) {
	bool isConfirmed = Strings::ToLower(word) == "confirm";
	btnDelete->node->SetActive(isConfirmed);
	btnDeleteDis->node->SetActive(!isConfirmed);
}

void UIDeleteConfirm::OnClickDelete() {
	if (ConnectPopup::CheckInternet()) {
		APIHandler::SendPost(APIUserDeleteAccount(), {this, &UIDeleteConfirm::OnAnswer}, [](int64_t, const std::string&) { UIUtils::UnexpectErrorNotice(); });
	}
}

void UIDeleteConfirm::OnAnswer(std::shared_ptr<APIResultBase> result) {
	if (result->IsSucessRequest()) {
		APIServerManager::Instance()->ForgetCalls(); // a login would begin another account with the old progress
		OnClickBtnClose();
		PopupManager::OpenPopupWindows(UIConstants::UIDeleteSuccess);
		GameAnalyticManager::TrackEvent("user_delete", {{"level", GameAnalyticManager::GetLastLevelPlayed()}});
	}
}
