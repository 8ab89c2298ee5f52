#include "game/spare/ButtonItem.h"

#include "engine/core/Node.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Text.h"

REGISTER(ButtonItem)

void ButtonItem::SetShadows(bool isOn) {
	for (Shadow* shadow : textComponent->node->GetAll<Shadow>()) {
		shadow->SetEnabled(isOn);
	}
}
