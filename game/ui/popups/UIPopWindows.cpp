#include "game/ui/popups/UIPopWindows.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/Pointer.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(UIPopWindows)

void UIPopWindows::Init(const std::string& popupName, std::any args, Action<> onShowCallBack, Action<> onHideCallBack) {
	this->popupName = popupName;
	this->args = std::move(args);
	this->onShowCallBack = std::move(onShowCallBack);
	this->onHideCallBack = std::move(onHideCallBack);
}

void UIPopWindows::OnCreate() {
	uiCanvas = node->Get<Canvas>();
	canvasGroup = UIUtils::SafeGetComponent<CanvasGroup>(root);
}

void UIPopWindows::OnEnable() {
	if (btnClose) {
		btnClose->onClick.Add(this, &UIPopWindows::OnClickBtnClose);
	}
	if (btnOutSide) {
		btnOutSide->onClick.Add(this, &UIPopWindows::OnClickBtnOutSide);
		btnOutSide->SetInteractable(false); // until it has appeared
	}
	InitBtnEvents();
	UpdateUI();
}

void UIPopWindows::OnDisable() {
	Pointer::SkipRepeats(); // the second of two quick taps must not press what lay below the popup
	StopPopIn();
	RemoveBtnListeners();
}

void UIPopWindows::OnShow() {
	Show();
	Pointer::SkipRepeats(); // the second of two quick taps must not press what appears there
	node->SetActive(true);
	OnShowAnimation();
	// The choice of progress keeps the place that its template gives it.
	if (uiCanvas && popupName != UIConstants::UIChooseData) {
		uiCanvas->SetSortingOrder(PopupManager::popupOrderInLayer);
		uiCanvas->SetSortingLayer(PopupManager::UI_LAYER);
		orderInLayer = uiCanvas->GetSortingOrder();
	}
}

void UIPopWindows::OnShowAnimation() {
	StopPopIn();
	OnFadeBlurShow();
	AudioManager::PlaySoundOpenPopup();
	if (popupName != UIConstants::UIChooseData) { // that one lies above the map's buttons, which can stay
		PopupManager::onPopupShown.Raise();
	}
	shownScale = node->GetLocalScale();
	node->SetLocalScale({0.85f, 0.85f, 0});
	popIn = Sequence::Create()
				.Append(Tween::Scale(node, shownScale * 1.01f, 0.15f).SetEase(Ease::Linear))
				.Append(Tween::Scale(node, shownScale * 0.995f, 0.1f).SetEase(Ease::Linear))
				.Append(Tween::Scale(node, shownScale, 0.1f).SetEase(Ease::Linear));
	popIn.OnComplete(this, &UIPopWindows::FinishShowing);
}

void UIPopWindows::FinishShowing() {
	if (btnOutSide) {
		btnOutSide->SetInteractable(true);
	}
	onShowCallBack();
}

// Ends a pop-in that still runs when the popup goes or pops in anew: both would fight over the scale, and the opener would hear of
// the old one late.
void UIPopWindows::StopPopIn() {
	fade.Kill();
	if (popIn.IsRunning()) {
		popIn.Kill();
		node->SetLocalScale(shownScale);
	}
}

void UIPopWindows::OnFadeBlurShow() {
	if (btnOutSide && btnOutSide->GetPicture()) {
		btnOutSide->GetPicture()->SetAlpha(0);
		fade = Tween::Fade(btnOutSide->GetPicture(), FadeBlur(), 0.5f);
	}
}

void UIPopWindows::OnClickBtnClose() {
	Hide();
	OnHideAnimation({});
	HideAnimationSound();
}

void UIPopWindows::OnHide(Action<> onHideDone) {
	Hide();
	OnHideAnimation(std::move(onHideDone));
}

void UIPopWindows::OnHideAnimation(Action<> onHideDone) {
	OnFadeBlurHide();
	PopupManager::ClosePopupWindows(popupName, this);
	onHideCallBack();
	onHideDone();
	if (PopupManager::IsNoActivePopup()) {
		PopupManager::onAllPopupsClosed.Raise();
	}
}

void UIPopWindows::HideAnimationSound() {
	AudioManager::PlaySoundClosePopup();
}

void UIPopWindows::RemoveBtnListeners() {
	for (Button* button : {btnOutSide.Get(), btnClose.Get()}) {
		if (button) {
			button->onClick.Clear();
		}
	}
}

void UIPopWindows::Release() {
	node->SetActive(false);
	node->Destroy();
}

// --- nothing calls these yet ---

void UIPopWindows::HideAnimator() {
	if (anim) {
		anim->SetTrigger("hide");
	}
}
