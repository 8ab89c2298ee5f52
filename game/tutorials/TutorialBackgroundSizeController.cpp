#include "game/tutorials/TutorialBackgroundSizeController.h"

#include "engine/motion/SkeletonView.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(TutorialBackgroundSizeController)

void TutorialBackgroundSizeController::SetWidthText() {
	contentTxtRect->SetSize({TEXT_WIDTH, contentTxtRect->GetSize().y});
}

void TutorialBackgroundSizeController::SetBackgroundSize() {
	const Ref<Node>& target = mcGo->node->IsActive() ? backgroundTargetRect : backgroundTargetRect_MCRight;
	node->SetPosition(target->GetPosition());
	node->SetSize(target->GetSize() + PADDING_SIZE);
}

void TutorialBackgroundSizeController::SetMCPos(bool isLeft, bool showNextIcon, bool showOkBtn, bool isUpset) {
	mcGo->node->SetActive(isLeft);
	arrowGo->SetActive(isLeft);
	mcRightGo->node->SetActive(!isLeft);
	arrowRightGo->SetActive(!isLeft);
	SkeletonView* mascot = isLeft ? mcGo : mcRightGo;
	if (isUpset) {
		mascot->GetState()->SetAnimation(0, "upset", true);
	} else { // she talks first
		mascot->GetState()->SetAnimation(0, "explain", false);
		mascot->GetState()->AddAnimation(0, "smile", true, 0);
	}
	SetBackgroundSize();
	nextGo->SetActive(showNextIcon && isLeft);
	nextRightGo->SetActive(showNextIcon && !isLeft);
	btnOke->node->SetActive(showOkBtn);
}

void TutorialBackgroundSizeController::AddBtnCallBack(Action<> action) {
	btnOke->onClick.Clear();
	btnOke->onClick.Add(std::move(action));
}

void TutorialBackgroundSizeController::SetBtnText(const std::string& localizeTextCode) {
	I18nExtension::SetTextI18n(txtOke, localizeTextCode.empty() ? "Tutorial3/btn_next" : localizeTextCode);
}
