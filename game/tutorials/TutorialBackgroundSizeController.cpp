#include "game/tutorials/TutorialBackgroundSizeController.h"

#include "engine/motion/SkeletonView.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(TutorialBackgroundSizeController)

// Puts a blank or the end of a line between sentences.
static std::string JoinSentences(std::string text, char between) {
	for (size_t i = 1; i < text.size(); i++) {
		bool isAfterEnd = text[i - 1] == '.' || text[i - 1] == '!' || text[i - 1] == '?';
		if (isAfterEnd && (text[i] == ' ' || text[i] == '\n')) {
			text[i] = between;
		}
	}
	return text;
}

void TutorialBackgroundSizeController::SetWidthText() {
	Text* text = contentTxtRect->Get<Text>();
	text->SetText(JoinSentences(text->GetText(), '\n'));
	float width = text->GetPreferredWidth();
	if (width > TEXT_WIDTH) {
		text->SetText(JoinSentences(text->GetText(), ' '));
		contentTxtRect->SetSize({TEXT_WIDTH, 0});
		width = text->GetWrappedWidth();
	}
	contentTxtRect->SetSize({width, 0});
	contentTxtRect->SetSize({width, text->GetPreferredHeight()});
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
		mascot->GetState()->AddAnimation(0, "smile", true);
	}
	SetBackgroundSize();
	nextGo->SetActive(showNextIcon && isLeft);
	nextRightGo->SetActive(showNextIcon && !isLeft);
	btnOke->node->SetActive(showOkBtn);
}

std::vector<Rect> TutorialBackgroundSizeController::GetParts() const {
	const Rect paper = node->GetWorldRect();
	std::vector<Rect> parts = {paper};
	for (const Node* child : node->GetChildren()) {
		const Rect rect = child->GetWorldRect();
		if (child->IsActive() && !(rect.Cut(paper) == rect)) {
			parts.push_back(rect);
		}
	}
	return parts;
}

void TutorialBackgroundSizeController::AddBtnCallBack(Action<> action) {
	btnOke->onClick.Clear();
	btnOke->onClick.Add(std::move(action));
}

void TutorialBackgroundSizeController::SetBtnText(const std::string& localizeTextCode) {
	I18nExtension::SetTextI18n(txtOke, localizeTextCode.empty() ? "Tutorial3/btn_next" : localizeTextCode);
}
