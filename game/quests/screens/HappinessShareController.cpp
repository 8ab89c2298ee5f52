#include "game/quests/screens/HappinessShareController.h"

#include "engine/drawing/Sprite.h"
#include "engine/storage/Files.h"
#include "game/services/InviteManager.h"
#include "game/services/NativeShareUtils.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>
#include <memory>

REGISTER(HappinessShareController)

void HappinessShareController::OnStart() {
	Base::OnStart();
	btnShare->onClick.Add(this, &HappinessShareController::OnClickBtnShare);
}

void HappinessShareController::OnClickBtnShare() {
	AudioManager::PlaySoundBtn();
	std::string file = Files::Data() + "/happiness_share.png";
	if (!Files::Exists(file)) {
		std::unique_ptr<Texture> picture(Texture::Make(DeCompress(*spriteShare), "happiness_share"));
		Files::Write(file, picture->EncodePng());
	}
	NativeShareUtils::ShareTextMsgWithTexture(I18nExtension::GetTextI18n("happiness_share_title"),
		I18nExtension::GetTextI18n("happiness_share_message", {{"LINK", InviteManager::GetMyShortLink()}}), file);
}

// Cuts the picture out of its texture. Sprites count rows from the other end than pixels do.
Pixels HappinessShareController::DeCompress(const Sprite& sprite) {
	Pixels page = sprite.texture->GetPixels();
	Pixels picture{.width = int(sprite.part.width), .height = int(sprite.part.height), .colors = {}};
	int left = int(sprite.part.x);
	int bottom = page.height - int(sprite.part.y) - picture.height;
	for (int y = 0; y < picture.height; y++) {
		auto row = page.colors.begin() + std::ptrdiff_t(bottom + y) * page.width + left;
		picture.colors.insert(picture.colors.end(), row, row + picture.width);
	}
	return picture;
}
