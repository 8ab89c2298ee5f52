#include "game/quests/screens/TrophyItem.h"

#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/contests/TableTrophy.h"
#include "game/quests/screens/UIUserTrophy.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(TrophyItem)

static void Show(const Ref<Image>& image, const std::string& name) {
	if (Sprite* sprite = UIUserTrophy::FindSprite(name)) {
		image->SetSprite(sprite);
	}
}

void TrophyItem::InitUI(const ModelTrophy& trophy, int count) {
	idCup = trophy.id;
	Show(imgBg, trophy.name_bg);
	Show(imgCup, count != 0 ? trophy.name_cup : trophy.name_shadow);
	iconInfor->SetActive(count == 0);
	txtNumCup->node->GetParent()->SetActive(count != 0);
	txtNumCup->SetText(count);
}

void TrophyItem::OnPointerDown(const PointerEvent&) {
	if (UIUserTrophy* cabinet = UIUserTrophy::Instance.Get()) {
		AudioManager::PlaySoundBtn();
		cabinet->ShowPopupInfor("Event/trophy_info_" + std::to_string(idCup), node->GetPosition());
	}
}
