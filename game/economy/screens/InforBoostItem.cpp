#include "game/economy/screens/InforBoostItem.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(InforBoostItem)

void InforBoostItem::Init(const std::string& name, const std::string& description) {
	txtTitle->SetText(name);
	txtDes->SetText(description);
}

void InforBoostItem::SetIcon(Sprite* icon) {
	imgIcon->SetSprite(icon);
}
