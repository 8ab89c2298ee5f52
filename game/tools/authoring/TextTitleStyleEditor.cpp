#include "game/tools/authoring/TextTitleStyleEditor.h"

#include "engine/core/Node.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Text.h"
#include "game/ui/popups/UIUtils.h"

REGISTER(TextTitleStyleEditor)

void TextTitleStyleEditor::TextHeader() {
	node->Get<Text>()->SetColor(UIUtils::HexToColor("953213"));
	for (int i = 0; i < 2; i++) {
		Shadow* shadow = node->Add<Shadow>();
		shadow->SetEffectColor(UIUtils::HexToColor("EFAA42"));
		shadow->SetEffectDistance({1, -1.5f});
	}
}
