#include "game/map/screens/MenuMap.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/AssetBundleLoader.h"
#include "game/data/GameUtils.Rules.h"
#include "game/foundation/EventManager.h"
#include "game/map/screens/ButtonColumn.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/quests/APIUserTrophyManager.h"
#include "game/seasons/EventPopupListener.h"
#include "game/seasons/EventPopupManager.h"
#include "game/seasons/EventPopupUtils.h"
#include "game/seasons/screens/EventPopupMapButton.h"
#include "game/server/APIConstants.h"
#include "game/services/AIHelpServiceManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/screens/TipText.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(MenuMap)

void MenuMap::OnStart() {
	imgBgMenu->SetLocalScale({1, 0, 1});
	CloseRanks();
	btnHelp->node->SetActive(AIHelpServiceManager::aiHelpInited);
	btnMenu->onClick.Add(this, &MenuMap::OnClickButtonMenu);
	btnSetting->onClick.Add(this, &MenuMap::OnClickButtonSetting);
	btnEmail->onClick.Add(Action<>(this, [this] { OnClickBtnEmail(); }));
	btnProfile->onClick.Add(this, &MenuMap::OnClickBtnProfile);
	btnComingSoon->onClick.Add(this, &MenuMap::OnClickComingSoon);
	btnHelp->onClick.Add(this, &MenuMap::OnClickBtnHelp);
	UpdateRedDotHelpMsg();
	EventManager::onAfterLoginEvent.Add(this, &MenuMap::RefreshTrophies);
	EventManager::onLogoutEvent.Add(this, &MenuMap::RefreshTrophies);
	AIHelpServiceManager::onAiHelpNewMsg.Add(this, &MenuMap::UpdateRedDotHelpMsg);
	EventPopupListener::onBuyInApp.Add(this, &MenuMap::OnBoughtInAppEvent);
}

void MenuMap::OnDestroy() {
	EventManager::onAfterLoginEvent.Remove(this, &MenuMap::RefreshTrophies);
	EventManager::onLogoutEvent.Remove(this, &MenuMap::RefreshTrophies);
	AIHelpServiceManager::onAiHelpNewMsg.Remove(this, &MenuMap::UpdateRedDotHelpMsg);
	EventPopupListener::onBuyInApp.Remove(this, &MenuMap::OnBoughtInAppEvent);
}

// --- the menu ---

// Without a server nobody writes letters: the inbox is hidden, and leaves no gap.
void MenuMap::CloseRanks() {
	if (APIConstants::HasServer()) {
		return;
	}
	const Vector2 step(0, btnSetting->node->GetAnchoredPosition().y - btnEmail->node->GetAnchoredPosition().y);
	for (Node* entry : {btnProfile->node, btnComingSoon->node}) {
		entry->SetAnchoredPosition(entry->GetAnchoredPosition() + step);
	}
	imgBgMenu->SetSize(imgBgMenu->GetSize() - step);
	eventBtnPosYTop += step.y;
}

void MenuMap::OnClickButtonMenu() {
	isShowButton = !isShowButton;
	Tween::Scale(imgBgMenu, {1, isShowButton ? 1.f : 0.f, 1}, 0.2f);
	Tween::MoveAnchoredY(rectRootButton, isShowButton ? eventBtnPosYTop : eventBtnPosY, 0.2f);
	if (isShowButton) {
		ShowEntry(btnSetting, 0.1f);
		ShowEntry(APIConstants::HasServer() ? btnEmail : nullptr, 0.14f);
		ShowEntry(btnProfile, 0.21f);
		ShowEntry(btnComingSoon, 0.25f);
	} else {
		for (Button* entry : {btnSetting.Get(), btnEmail.Get(), btnProfile.Get(), btnComingSoon.Get()}) {
			entry->node->SetActive(false);
		}
	}
	AudioManager::PlaySoundBtn();
}

void MenuMap::ShowEntry(Button* entry, float delay) {
	if (!entry) {
		return;
	}
	Action<> show(this, [this, entry] {
		if (isShowButton && !entry->node->IsActive()) {
			entry->node->SetActive(true);
			entry->node->SetLocalScale(0.4f);
			Tween::Scale(entry->node, 0.78f, 0.2f).SetEase(Ease::OutBack);
		}
	});
	Tween::DelayedCall(delay, show);
}

void MenuMap::OnClickButtonSetting() {
	PopupManager::OpenPopupWindows(UIConstants::UISetting);
}

void MenuMap::OnClickBtnEmail(Action<> nextAction) {
	if (GameUtils::HasInternet()) {
		PopupManager::OpenPopupWindows(UIConstants::UIEmailBox, {.onHideCallBack = nextAction});
	} else {
		UIUtils::NoInternetNotice(nextAction);
	}
}

void MenuMap::OnClickComingSoon() {
	PopupManager::OpenPopupWindows(UIConstants::UIComingSoon);
}

void MenuMap::OnClickBtnHelp() {
	AudioManager::PlaySoundBtn();
	AIHelpServiceManager::OpenSupport();
}

void MenuMap::ShowMailNote(bool isShown) {
	for (const Ref<Button>& button : {btnMenu, btnEmail}) {
		button->node->Find("badge")->SetActive(isShown);
	}
}

void MenuMap::UpdateRedDotHelpMsg() {
	for (Node* dot : {redDotMsg.Get(), redDotMsgAI.Get()}) {
		if (dot) {
			dot->SetActive(AIHelpServiceManager::hasNewMessage);
		}
	}
}

// --- trophies ---

// Those that are known are shown at once, and asked for again.
void MenuMap::OnClickBtnProfile() {
	if (!UIUtils::CheckInternet()) {
		return;
	}
	Action<> fail(this, [this] { TipText::Create(btnProfile->node, TipDirection::Up, "Social/UNEXPECTED_ERROR_MSG", {.disableBestFit = true, .timeFly = 1}); });
	if (APIUserTrophyManager::dicPlayerTrophy) {
		APIUserTrophyManager::GetPlayerTrophy({}, fail);
		OpenTrophies();
	} else {
		APIUserTrophyManager::GetPlayerTrophy({this, &MenuMap::OpenTrophies}, fail);
	}
}

void MenuMap::OpenTrophies() {
	AssetBundleLoader::Instance()->LoadAtlasBundle(AssetBundleDefine::FILE_BUNDLE_EVENT, AssetBundleDefine::KEY_UI_EVENT, [](Atlas* atlas) {
		if (atlas && APIUserTrophyManager::dicPlayerTrophy) {
			PopupManager::OpenPopupWindows(UIConstants::UIUserTrophy);
		}
	});
}

// Another player is signed in.
void MenuMap::RefreshTrophies() {
	APIUserTrophyManager::dicPlayerTrophy.reset();
	APIUserTrophyManager::GetPlayerTrophy();
}

// --- the buttons of what the server announces ---

void MenuMap::InitListEventPopupButtons() {
	for (const EventPopupData& data : EventPopupUtils::GetListCanShowButton()) {
		if (listLoadingButtons.insert(data.id).second) {
			EventPopupManager::LoadButtonBundle(data, {this, [this, data](Node* original) { SetupDataEventPopupButton(original, data); }});
		}
	}
}

void MenuMap::SetupDataEventPopupButton(Node* original, const EventPopupData& data) {
	WorldMapUIController* map = WorldMapUIController::Instance();
	if (!original || !map) {
		return;
	}
	auto condition = data.ParseCondition();
	bool isLeft = condition && condition->button_align == 1;
	Node* placed = original->Clone((isLeft ? map->columnLeft : map->columnRight)->GetContent());
	if (condition && condition->button_position == 1) {
		placed->SetAsFirst();
	}
	UIUtils::Reset(placed);
	placed->SetActive(true);
	if (auto* button = placed->Get<EventPopupMapButton>()) {
		button->Init(data);
		dictEventMapButtons[data.id] = {button, condition};
	}
}

void MenuMap::OnBoughtEvent(int eventId) {
	auto placed = dictEventMapButtons.find(eventId);
	if (placed != dictEventMapButtons.end() && placed->second.button) {
		placed->second.button->HideAndStopCountDown();
	}
}

// Some are only for players who have bought so much, or so often.
void MenuMap::OnBoughtInAppEvent() {
	for (const auto& [id, placed] : dictEventMapButtons) {
		if (placed.button && placed.condition && !placed.condition->IsForBuyer()) {
			placed.button->HideAndStopCountDown();
		}
	}
}
