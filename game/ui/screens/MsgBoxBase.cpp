#include "game/ui/screens/MsgBoxBase.h"

#include "game/ui/popups/PopupManager.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(MsgBoxBase)

void MsgBoxBase::OnCreate() {
	Base::OnCreate();
	usualYes = {btnYes->GetPicture()->GetSprite(), btnYes->GetPressedSprite()};
	usualNo = {btnNo->GetPicture()->GetSprite(), btnNo->GetPressedSprite()};
	placeOfYes = btnYes->node->GetSiblingIndex();
}

void MsgBoxBase::OnDestroy() {
	msgBoxData.onDestroy();
}

// --- what it shows ---

void MsgBoxBase::OnShow() {
	Base::OnShow();
	OnShowMsgBox();
}

void MsgBoxBase::OnShowMsgBox() {
	if (const MessageBoxData* data = GetArgs<MessageBoxData>()) {
		SetData(*data);
	}
}

void MsgBoxBase::SetData(const MessageBoxData& messageBoxData) {
	msgBoxData = messageBoxData;
	requestCount++;
	isYesLocked = false;
	ShowTexts();
	ShowButtons();
	if (btnOutSide && msgBoxData.alphaBG != -1) {
		btnOutSide->GetPicture()->SetAlpha(msgBoxData.alphaBG);
	}
	if (msgBoxData.uiTopLayer || isScreenCovered()) {
		uiCanvas->SetSortingOrder(200);
		uiCanvas->SetSortingLayer(PopupManager::UI_TOP_LAYER);
	}
}

void MsgBoxBase::ShowTexts() {
	I18nExtension::SetTextI18n(txtMessage, msgBoxData.message, msgBoxData.msgI18n_params, true);
	I18nExtension::SetTextI18n(txtYes, msgBoxData.yesText);
	I18nExtension::SetTextI18n(txtNo, msgBoxData.noText);
	bool hasTitle = !msgBoxData.title.empty();
	txtTitle->node->SetActive(hasTitle);
	for (const Ref<Node>& part : {header, belowTitle}) {
		if (part) {
			part->SetActive(hasTitle);
		}
	}
	if (hasTitle) {
		I18nExtension::SetTextI18n(txtTitle, msgBoxData.title, msgBoxData.titleI18n_params, true);
	}
}

void MsgBoxBase::ShowButtons() {
	btnYes->node->SetActive(!msgBoxData.yesText.empty());
	btnNo->node->SetActive(!msgBoxData.noText.empty());
	SetLook(btnYes, msgBoxData.colorBtnLeft, usualYes);
	SetLook(btnNo, msgBoxData.colorBtnRight, usualNo);
	btnYes->node->SetSiblingIndex(placeOfYes);
	if (msgBoxData.revertBtn) {
		btnYes->node->SetAsLast();
	}
	if (btnClose) {
		btnClose->node->SetActive(!msgBoxData.hideCloseBtn);
	}
}

void MsgBoxBase::SetLook(Button* button, ColorType color, const ButtonLook& usual) {
	const ButtonLook& look = color == ColorType::Red ? sprRed : color == ColorType::Yellow ? sprYellow : color == ColorType::Green ? sprGreen : usual;
	button->SetSprite(look.normal, look.pressed);
}

// --- what it does ---

void MsgBoxBase::InitBtnEvents() {
	btnYes->onClick.Add(this, &MsgBoxBase::OnClickYes);
	btnNo->onClick.Add(this, &MsgBoxBase::OnClickNo);
	if (btnClose) {
		btnClose->onClick.Clear(); // the base's, by which the box would close without chooseClose
		btnClose->onClick.Add(this, &MsgBoxBase::OnClickClose);
	}
}

void MsgBoxBase::RemoveBtnListeners() {
	Base::RemoveBtnListeners();
	btnYes->onClick.Clear();
	btnNo->onClick.Clear();
}

// Runs what the player has chosen. True when this box must not be closed afterwards: it has got the next question, such as "no
// connection" after trying again, or is gone.
bool MsgBoxBase::IsTakenAfter(const Action<>& choice) {
	int request = requestCount;
	choice();
	return request != requestCount || node->IsDoomed();
}

void MsgBoxBase::OnClickYes() {
	if (isYesLocked) {
		return;
	}
	isYesLocked = msgBoxData.lockButtonAfterClick;
	Answer(msgBoxData.chooseYes);
}

void MsgBoxBase::OnClickNo() {
	Answer(msgBoxData.chooseNo);
}

void MsgBoxBase::Answer(const Action<>& choice) {
	bool isStaying = msgBoxData.dontClosePopup;
	if (!IsTakenAfter(choice) && !isStaying) {
		AudioManager::PlaySoundBtn();
		OnClickBtnClose();
	}
}

void MsgBoxBase::OnClickClose() {
	if (!IsTakenAfter(msgBoxData.chooseClose)) {
		OnClickBtnClose();
	}
}

void MsgBoxBase::OnClickBtnOutSide() {
	if (!msgBoxData.hideOutSideBtn) {
		Base::OnClickBtnClose();
		msgBoxData.chooseOutside();
	}
}
