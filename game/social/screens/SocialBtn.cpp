#include "game/social/screens/SocialBtn.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(SocialBtn)

void SocialBtn::Show(Sprite* sprite, Color color) {
	btnComponent->GetPicture()->SetSprite(sprite);
	txtBtn->SetColor(color);
}
