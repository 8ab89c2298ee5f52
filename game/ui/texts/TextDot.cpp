#include "game/ui/texts/TextDot.h"

#include "engine/core/Node.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/Text.h"

namespace {
	// Makes the label as wide as its text, but no wider than maxWidth. Returns the width.
	float Fit(Text* label, float maxWidth) {
		float width = label->GetPreferredWidth();
		bool isFitting = width <= maxWidth;
		label->node->Get<ContentSizeFitter>()->SetHorizontalFit(isFitting ? FitMode::Preferred : FitMode::Off);
		if (!isFitting) {
			label->node->SetSize({maxWidth, label->node->GetSize().y});
		}
		return isFitting ? width : maxWidth;
	}
}

void TextDot::UpdateUI() {
	float start = Fit(txtBegin, MaxBeginTextWidth);
	Fit(txtEnd, MaxEndTextWidth);
	WIDTH_TOTAL = txtEnd->node->GetLocalPosition().x - txtBegin->node->GetLocalPosition().x;
	Node* dots = txtDot->node;
	dots->SetSize({WIDTH_TOTAL - start - txtEnd->GetPreferredWidth(), dots->GetSize().y});
	dots->SetAnchoredPosition({start, dots->GetAnchoredPosition().y});
}
