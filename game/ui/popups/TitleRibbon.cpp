#include "game/ui/popups/TitleRibbon.h"

#include "engine/core/Node.h"
#include "engine/ui/Text.h"

#include <algorithm>

REGISTER(TitleRibbon)

void TitleRibbon::Arrange(int axis) {
	if (axis != 0) {
		return;
	}
	txtTitle->SetBestFit(true); // whoever set the text may have switched it off
	float longest = std::max(node->GetParent()->GetSize().x - 2 * margin, minWidth);
	float wanted = std::clamp(txtTitle->GetPreferredWidth() + air, minWidth, longest);
	Vector2 size = node->GetSize();
	if (IsNew(axis, {wanted, wanted - size.x})) {
		node->SetSize({wanted, size.y});
	}
}
