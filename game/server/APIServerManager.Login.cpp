#include "game/analytics/FirebaseController.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/data/DataSyncUtils.h"
#include "game/data/TableUserAvatar.h"
#include "game/foundation/EventManager.h"
#include "game/foundation/Logger.h"
#include "game/foundation/MonoExtensions.h"
#include "game/foundation/OfPlayer.h"
#include "game/foundation/TimeUtils.h"
#include "game/server/APIConstants.h"
#include "game/server/APIHandler.h"
#include "game/server/APILoginResult.h"
#include "game/server/APIServerManager.h"
#include "game/server/DataSocial.h"
#include "game/server/LoginCommands.h"
#include "game/server/ProfileManager.h"
#include "game/server/SocialPlatformManager.h"
#include "game/server/UnsentProgress.h"
#include "game/services/InviteManager.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"

#include "engine/values/Strings.h"

// From a backup: this device has sent something since.
static bool IsServerRestored(const APILoginResult& login) {
	return login.userId == DataLoginUtils::GetSyncUserId() && DataLoginUtils::GetSyncLastTime() > login.syncLastTime;
}

void APIServerManager::DoLogin() {
	if (!ENABLE) {
		return;
	}
	StopDoLoginAfterSeconds();
	switch (DataLoginUtils::GetSyncLoginType()) {
		case LOGIN_TYPE::APPLE: SendAPILoginByApple(); break;
		case LOGIN_TYPE::FACEBOOK: SendAPILoginByFacebook(); break;
		default: LoginByDevice();
	}
}

void APIServerManager::DoRetryLogin() {
	if (!nextTry) {
		nextTry = MonoExtensions::InvokeSafe(this, &APIServerManager::TryLogin, APIConstants::GetTimeRetry(loginRetryTimes++));
	}
}

void APIServerManager::TryLogin() {
	nextTry = {}; // not planned any more: the next one can be
	DoLogin();
}

// At once, but not again and again: a confused server would be asked without a pause.
void APIServerManager::LoginAnew() {
	if (std::exchange(isAnew, true)) {
		DoRetryLogin();
	} else {
		DoLogin();
	}
}

// --- by device ---

void APIServerManager::LoginByDevice() {
	Logger::Instance()->Debug<APIServerManager>("LoginByDevice");
	if (CanLogin(&APIServerManager::LoginByDevice)) {
		Ask(APILoginByDevice(), {this, &APIServerManager::OnDeviceLogin}, {this, &APIServerManager::DoRetryLogin});
	}
}

void APIServerManager::OnDeviceLogin(Result result) {
	auto login = std::dynamic_pointer_cast<APILoginResult>(result);
	if (!login) {
		DoRetryLogin();
		return;
	}
	CancelRetryLogin();
	if (!login->IsSucessRequest()) {
		if (login->isDeleted == 1) {
			DoForgetDeleted();
		} else if (login->needCreateNewDeviceId == 1) {
			DataLoginUtils::CreateNewDeviceID();
			LoginAnew();
		} else {
			DoRetryLogin();
		}
		return;
	}
	TimeUtils::SyncServerTime(login->serverTime);
	EventManager::RaiseAfterLoginEvent(login, false);
	FollowProgress(login, {this, [this, login] { CompleteDeviceLogin(*login); }});
}

void APIServerManager::CompleteDeviceLogin(const APILoginResult& login) {
	TakePlayer(login);
	DataLoginUtils::SetSyncLoginType(LOGIN_TYPE::DEVICE);
	DataLoginUtils::SetReferralCode(login.ref_code);
	DataLoginUtils::SetIsBanned(login.is_banned == 1);
	auto* social = DataManager::Get<DataSocial>();
	social->SetAvatarUrl(login.avatar_url);
	if (ProfileManager::IsUserChangedName()) {
		ProfileManager::PushProfileData(DataLoginUtils::GetSyncFullName(), social->GetAvatarId(), login.avatar_url);
	} else {
		DataLoginUtils::SetSyncFullName(login.fullName);
		social->SetAvatarId(login.avatar_id);
	}
}

// --- by an account ---

// Tokens change: the player may have chosen a word for the account since.
static void RenewSocialToken() {
	auto* social = DataManager::Get<DataSocial>();
	if (FacebookManager::GetUserId() == social->GetFbId()) {
		social->SetFbToken(FacebookManager::GetToken());
	}
}

void APIServerManager::SendAPILoginByFacebook() {
	if (CanLogin(&APIServerManager::SendAPILoginByFacebook)) {
		RenewSocialToken();
		Ask(APILoginByFacebook(), {this, [this](Result result) { OnCloudLogin(result, LOGIN_TYPE::FACEBOOK); }}, {this, &APIServerManager::OnCloudLoginFailed});
	}
}

void APIServerManager::SendAPILoginByApple() {
	if (CanLogin(&APIServerManager::SendAPILoginByApple)) {
		Ask(APILoginByApple(), {this, [this](Result result) { OnCloudLogin(result, LOGIN_TYPE::APPLE); }}, {this, &APIServerManager::OnCloudLoginFailed});
	}
}

void APIServerManager::OnCloudLoginFailed() {
	DoRetryLogin();
	EventManager::RaiseAfterLoginEvent(nullptr, true);
	HideConnecting(true);
}

void APIServerManager::GiveUpAccount() {
	if (DataLoginUtils::IsAccountNew()) {
		DataLoginUtils::SetSyncLoginType(LOGIN_TYPE::DEVICE);
		DataLoginUtils::SetAccountNew(false);
	}
	SocialPlatformManager::Instance()->facebookManager.OnSignOut();
	DataManager::Get<DataSocial>()->ForgetTokens();
	DataLoginUtils::SetFBEmail("");
	DataLoginUtils::SetFBFriendData("");
	DataLoginUtils::SetFetchFBFriendData(false);
}

// It is somebody else's, its word was mistyped, or the player has chosen one on another phone. Who has just tried to connect it goes
// on as before, and can try another one. Who had connected it must hear once that nothing is saved online until the word comes. If
// they have named another account since, they have shared this one with its owner: their progress goes on as a player of its own.
void APIServerManager::OnAccountRefused(const APILoginResult& login, LOGIN_TYPE type) {
	static OfPlayer<bool> isTold;
	const bool isConnecting = DataLoginUtils::IsAccountNew() || DataLoginUtils::GetSyncLoginType() != type;
	if (isConnecting) {
		GiveUpAccount();
	} else if (type == LOGIN_TYPE::FACEBOOK && FacebookManager::IsOtherNamed()) {
		ForgetCalls();
		SocialPlatformManager::Instance()->facebookManager.OnSignOut();
		ClearLoginDatas();
		DataLoginUtils::SetProgressShared(true);
	}
	if (isConnecting || !std::exchange(isTold, true)) {
		DoWhenQuiet([message = login.GetMessage()] { UIUtils::ShowMsgBox({.message = message, .yesText = "OK"}); });
	}
	DoRetryLogin();
}

void APIServerManager::OnCloudLogin(Result result, LOGIN_TYPE type) {
	auto login = std::dynamic_pointer_cast<APILoginResult>(result);
	if (!login || login->status.empty()) { // a hotel's login page refuses nobody
		OnCloudLoginFailed();
		return;
	}
	if (!login->IsSucessRequest()) {
		if (login->isDeleted == 1) {
			DoForgetDeleted();
		} else if (login->reloginAsNew == 1) {
			DataLoginUtils::SetSyncUserId(0);
			LoginAnew();
		} else {
			HideConnecting(false); // it says by itself why
			OnAccountRefused(*login, type);
		}
		return;
	}
	if (type == LOGIN_TYPE::FACEBOOK && login->firstLoginCloud == 1) {
		InviteManager::SetInviterUntold();
	}
	TimeUtils::SyncServerTime(login->serverTime);
	ChangeLoginType(type);
	const bool isChoiceDue = login->showChoicePopup == 1 || !UnsentProgress::Find(*login).empty();
	if (!isChoiceDue) { // else the player may yet go on as a guest
		TakeProfile(*login, type);
	}
	EventManager::RaiseAfterLoginEvent(login, true);
	HideConnecting(false);
	FollowProgress(login, {this, [this, login, type] { CompleteCloudLogin(*login, type); }});
}

void APIServerManager::CompleteCloudLogin(const APILoginResult& login, LOGIN_TYPE type) {
	const bool isUnsent = TakeProfile(login, type);
	TakePlayer(login);
	DataLoginUtils::SetReferralCode(login.ref_code);
	DataLoginUtils::SetIsBanned(login.is_banned == 1);
	DataLoginUtils::SetAccountNew(false);
	DataLoginUtils::SetProgressShared(false);
	if (isUnsent) {
		auto* social = DataManager::Get<DataSocial>();
		ProfileManager::PushProfileData(DataLoginUtils::GetSyncFullName(), social->GetAvatarId(), social->GetAvatarUrl());
	}
	EventManager::RaiseOnUserChangeProfileEvent();
	if (type == LOGIN_TYPE::FACEBOOK) {
		CheckSendFriendDataToServer();
		InviteManager::SendAPIInviteSetInviteMe();
	}
}

// --- name and picture of an account ---

// Who never chose a name gets the account's. On the social network the usual one counts as none, however it is written.
static bool TakesNameOfAccount(const APILoginResult& login, LOGIN_TYPE type) {
	const std::string name = DataLoginUtils::GetSyncFullName();
	if (type == LOGIN_TYPE::APPLE) {
		return !ProfileManager::IsUserChangedName() || (login.firstLoginCloud == 1 && name == ProfileManager::defaultName);
	}
	return !ProfileManager::IsUserChangedName() || ProfileManager::IsDefaultName(name);
}

// The player has chosen them here, and the server hasn't got them: they couldn't be sent yet, or it was restored from a backup. What
// else it has may come from the player's other phone.
static bool IsProfileUnsent(const APILoginResult& login) {
	const bool isSame = login.userId == DataLoginUtils::GetSyncUserId();
	return login.needForcePush == 1 || (isSame && (ProfileManager::NeedRetryPushProfileData() || IsServerRestored(login)));
}

// True when the server must hear of those that this device has.
bool APIServerManager::TakeProfile(const APILoginResult& login, LOGIN_TYPE type) {
	auto* social = DataManager::Get<DataSocial>();
	if (type == LOGIN_TYPE::APPLE) {
		social->SetAvatarUrl(login.avatar_url);
	}
	const bool takesPicture = type == LOGIN_TYPE::FACEBOOK && login.firstLoginCloud == 1 && !social->GetAvatarUrl().empty();
	const bool isUnsent = (takesPicture || IsProfileUnsent(login)) && !TakesNameOfAccount(login, type);
	if (!isUnsent) {
		DataLoginUtils::SetSyncFullName(login.fullName);
		social->SetAvatarId(login.avatar_id);
	}
	ProfileManager::SetNeedRetryPushData(isUnsent); // else the next login would bring back the server's
	if (takesPicture) {
		social->SetAvatarId(UserAvatarData::ACCOUNT_PICTURE);
	}
	return isUnsent;
}

// --- what all answers say ---

// A guest may never have reached the server before, and has no number.
bool APIServerManager::IsOfAnother(const APILoginResult& login) {
	const int former = DataLoginUtils::GetSyncUserId();
	return former != 0 ? former != login.userId : DataLoginUtils::IsAccountNew() && login.showChoicePopup == 1;
}

void APIServerManager::TakePlayer(const APILoginResult& login) {
	if (IsOfAnother(login)) {
		// Who may come back after logging out: a guest, or else somebody whose account has just given way to another one.
		const bool isGuest = DataLoginUtils::GetSyncLoginType() == LOGIN_TYPE::DEVICE || DataLoginUtils::IsAccountNew();
		UnsentProgress::Keep(DataSyncUtils::ToJson(), isGuest ? "" : UnsentProgress::UNKNOWN);
		DataLoginUtils::SetSyncChosen(""); // nor was that this player's choice
		DataLoginUtils::session++; // what was asked before is no longer ours
	}
	isCompared = true;
	DataLoginUtils::SetSyncUserId(login.userId);
	userType = login.user_type;
	sync_other_device = login.sync_other_device;
	SetUserPropertyStartVersion(login.start_version);
	GetUserSegment();
}

// Whether the server's progress is newer than this device's; nothing where both may have gone on. It is when another device has brought
// it further, and no gems came or went here since.
static std::optional<bool> IsNewer(const APILoginResult& login) {
	const std::string last = DataLoginUtils::GetSyncLastTime();
	if (IsServerRestored(login)) {
		return false;
	}
	const bool hasMore = DataLoginUtils::GetSyncAllDatas() || DataLoginUtils::GetSyncForceLastDeviceId()
		|| DataSyncUtils::IsChanged(DataManager::GetDataCurrency()->GetIntStorageKey(), "pg");
	const bool isNewer = login.userId == DataLoginUtils::GetSyncUserId() && !last.empty() && login.syncLastTime > last && !hasMore;
	return isNewer ? std::optional(true) : std::nullopt;
}

// While two states of progress wait for a choice, the player isn't changed yet, and nothing is pushed.
void APIServerManager::FollowProgress(Login login, Action<> complete) {
	const std::string unsent = UnsentProgress::Find(*login);
	if (login->showChoicePopup == 1 || !unsent.empty()) {
		StopSyncAfterSeconds();
		Action<> change(this, [login, complete] {
			complete();
			UnsentProgress::Forget(login->userId);
			DataLoginUtils::SetSyncLastTime(login->syncLastTime); // whatever comes of the next push, this is what it replaces
		});
		DoChooseDataAuto(login, change, unsent, IsNewer(*login));
		return;
	}
	complete();
	if (login->needForcePush == 1) {
		DataLoginUtils::SetSyncAllDatas(true);
		DoSyncAfterSeconds();
		if (DataLoginUtils::GetSyncLoginType() != LOGIN_TYPE::DEVICE) { // a new player is in the first level
			DoCheckReloadData();
		}
		TrackEvent("SYNC_PUSH_DATA");
	} else if (login->needPull == 1) {
		DoShowPopupSavedProgress(login->allDatas, [login] { DataLoginUtils::SetSyncLastTime(login->syncLastTime); });
	} else {
		DoSyncAfterSeconds();
	}
	CheckCreateAndSaveDynamicLink();
}

void APIServerManager::SetUserPropertyStartVersion(const std::string& version) {
	if (!version.empty()) {
		FirebaseController::SetUserProperty("start_version", version);
		DataManager::GetDataCurrency()->SetString("start_version", version);
	}
}

void APIServerManager::GetUserSegment() {
	APIHandler::SendPost(APIUserSegments(), [](Result result) {
		auto segments = std::dynamic_pointer_cast<APIUserSegmentsResult>(result);
		if (segments && segments->IsSucessRequest() && !segments->userSegmentType.empty()) {
			DataLoginUtils::SetUserSegment(segments->userSegmentType);
		}
	});
}

void APIServerManager::CheckCreateAndSaveDynamicLink() {
	Logger::Instance()->Debug<APIServerManager>("CheckCreateAndSaveDynamicLink");
	InviteManager::NeedCreateAndSaveInviteLink();
}
