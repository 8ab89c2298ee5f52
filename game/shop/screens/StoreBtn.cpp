#include "game/shop/screens/StoreBtn.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

REGISTER(StoreBtn)

void StoreBtn::SetSelected(bool isSelected) {
	imgLight->SetSprite(isSelected ? spriteSelected : spriteDeselect);
	btnTab->SetInteractable(!isSelected);
}
