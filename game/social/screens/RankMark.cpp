#include "game/social/screens/RankMark.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/social/screens/SocialController.h"
#include "game/ui/popups/UIUtils.h"

void ShowRankMark(int rank, Ref<Image> imgRank, Ref<Image> imgRankNormal, Ref<Text> txtRank, const std::vector<Ref<Sprite>>& medals, float medalX) {
	const bool hasMedal = rank >= 0 && rank < int(medals.size()) && rank < int(std::size(SocialController::medalColors));
	if (imgRank) {
		imgRank->SetAlpha(hasMedal ? 1 : 0);
		if (hasMedal) {
			imgRank->SetSprite(medals[size_t(rank)]);
		}
	}
	if (imgRankNormal) {
		imgRankNormal->node->SetActive(!hasMedal);
	}
	txtRank->SetText(rank + 1);
	txtRank->SetColor(UIUtils::HexToColor(hasMedal ? SocialController::medalColors[rank] : SocialController::rankColor));
	txtRank->node->SetAnchoredPosition(hasMedal ? Vector2(medalX, 8) : Vector2());
}
