#include "game/map/screens/MenuMap.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/AssetBundleLoader.h"
#include "game/data/GameUtils.Rules.h"
#include "game/economy/EventPopupListener.h"
#include "game/foundation/EventManager.h"
#include "game/map/screens/ButtonColumn.h"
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

// --- the menu ---

// Without a server nobody writes letters: the inbox is hidden, and leaves no gap.
void MenuMap::CloseRanks() {
	if (GameUtils::HasServer()) {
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
		ShowEntry(GameUtils::HasServer() ? btnEmail : nullptr, 0.14f);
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
