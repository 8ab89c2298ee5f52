#include "game/foundation/EventManager.h"

#include "game/foundation/Logger.h"

void EventManager::RaiseBeforeLoginEvent() {
	onBeforeLoginEvent.Raise();
}

void EventManager::RaiseAfterLoginEvent(std::shared_ptr<APILoginResult> result, bool loginCloud) {
	onAfterLoginEvent.Raise(std::move(result), loginCloud);
}

void EventManager::RaiseBeforeChooseDataEvent() {
	onBeforeChooseDataEvent.Raise();
}

void EventManager::RaiseAfterChooseDataEvent() {
	onAfterChooseDataEvent.Raise();
}

void EventManager::RaiseAfterChooseDataEvent2(bool chooseLocal) {
	onAfterChooseDataEvent2.Raise(chooseLocal);
}

void EventManager::RaiseLogoutEvent() {
	onLogoutEvent.Raise();
}

void EventManager::RaiseOnForceSetDataEvent() {
	onForceSetData.Raise();
}

void EventManager::RaiseOnUserChangeProfileEvent() {
	onUserChangeProfile.Raise();
}

void EventManager::RaiseOnClaimGiftBoxLogin() {
	onClaimGiftBoxLogin.Raise();
}

void EventManager::RaiseTeamDataEvent(std::shared_ptr<TeamData> oldData, std::shared_ptr<TeamData> newData) {
	onTeamDataEvent.Raise(std::move(oldData), std::move(newData));
}

void EventManager::RaiseGetChatCurrentMsgEvent(std::vector<std::shared_ptr<MessageData>> datas) {
	Logger::Instance()->Debug<EventManager>("RaiseGetChatCurrentMsgEvent");
	if (!onGetChatCurrentMsgEvent.IsEmpty()) {
		Logger::Instance()->Debug<EventManager>("RaiseGetChatCurrentMsgEvent list.count={0}", datas.size());
	}
	onGetChatCurrentMsgEvent.Raise(std::move(datas));
}

void EventManager::RaiseNewMsgRecieveEvent(std::shared_ptr<MessageData> datas) {
	Logger::Instance()->Debug<EventManager>("RaiseNewMsgRecieveEvent");
	onNewMsgRecieveEvent.Raise(std::move(datas));
}

void EventManager::RaiseAcceptOrRejectEvent(bool accept) {
	onAcceptOrRejectEvent.Raise(accept);
}

void EventManager::RaiseTeamHasRemoveEvent(std::vector<int> datas) {
	onTeamHasRemoveEvent.Raise(std::move(datas));
}

void EventManager::RaiseAcceptItemEvent(std::shared_ptr<MessageData> datas) {
	onAcceptItemResultEvent.Raise(std::move(datas));
}

void EventManager::RaiseGetTimeRequestEvent(DateTime boostExpriedTime, DateTime heartExpriedTime, DateTime coinExpriedTime, DateTime serverTime) {
	onGetRequestTimeEvent.Raise(boostExpriedTime, heartExpriedTime, coinExpriedTime, serverTime);
}

void EventManager::RaiseOnTeamEditEvent() {
	onTeamEditEvent.Raise();
}

void EventManager::RaiseOnTeamModeratorChange() {
	onTeamMorderatorChange.Raise();
}

void EventManager::RaiseOnTeamOwnerChange() {
	onTeamOwnerChange.Raise();
}

void EventManager::RaiseOnTeamLeaveEvent() {
	onTeamLeave.Raise();
}

void EventManager::RaiseOnChatUpdateRedDot() {
	onChatUpdateRedDot.Raise();
}

void EventManager::RaiseUpdateEmailRedDotEvent() {
	updateEmailRedDot.Raise();
}

void EventManager::RaiseOnUpgradeItemEvent() {
	onUpgradeItem.Raise();
}

void EventManager::RaiseOnHeartChangeEvent() {
	onHeartChange.Raise();
}

void EventManager::RaiseOnUnlimitHeartChangeEvent() {
	onHeartUnlimitChange.Raise();
}

void EventManager::RaiseOnBoosterUnlimitChange() {
	onBoosterUnlimitChange.Raise();
}

// --- nothing calls these yet ---

void EventManager::RaiseOnDailyQuestScoreChange() {
	onDailyQuestScoreChange.Raise();
}
