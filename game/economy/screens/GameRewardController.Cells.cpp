#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Text.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DownloadUtils.h"
#include "game/economy/screens/GameRewardController.h"
#include "game/economy/screens/RewardItem.h"

#include <algorithm>

// One cell for each thing that a line of the rewards holds. They are made at once, but out of sight: each appears when its
// picture has flown there.

// Restaurants and full upgrades have larger cells than other rewards.
static constexpr Vector2 WIDE_SPACING = {100, 30};

void GameRewardController::AddCells(const GameRewardItem& line, bool hasStars) {
	if (line.type == REWARD_TYPE::DECORATE) {
		return;
	}
	if (line.type == REWARD_TYPE::RESTAURANT) {
		AddRestaurant(line);
	} else if (line.type != REWARD_TYPE::UPGRADE_FULL_ITEM && line.quantity > 0) {
		AddCell(gameRewardItem)->SetDataItem(line);
	}
	if (line.star > 0 && hasStars) {
		AddExtra(line, REWARD_TYPE::STAR, line.star);
	}
	if (line.key > 0) {
		AddExtra(line, REWARD_TYPE::KEY, line.key);
	}
	if (line.type == REWARD_TYPE::UPGRADE_FULL_ITEM) {
		groupReward->SetSpacing(WIDE_SPACING);
		AddCell(upgradeFullItem)->SetDataItem(line);
	}
}

RewardItem* GameRewardController::AddCell(const Ref<RewardItem>& original) {
	Node* cell = original->node->Clone(groupReward->node);
	cell->SetActive(true);
	cell->SetLocalScale(0);
	return listRewardItems.emplace_back(cell->Get<RewardItem>());
}

// Keys and stars travel with a line of another kind.
void GameRewardController::AddExtra(GameRewardItem line, REWARD_TYPE type, int quantity) {
	line.type = type;
	line.quantity = quantity;
	AddCell(gameRewardItem)->SetDataItem(line, type, quantity, "+" + std::to_string(quantity));
}

void GameRewardController::AddRestaurant(const GameRewardItem& line) {
	groupReward->SetSpacing(WIDE_SPACING);
	RewardItem* cell = AddCell(resRewardItem);
	cell->item = line;
	cell->rewardType = line.type;
	cell->quantity = 1;
	txtResName = cell->txtRewards;
	txtResName->SetText(APIItemMapSupport::GetNameRestI18(line.resId));
	DownloadUtils(this).LoadRestaurantResouces(APIItemMapSupport::GetUrlAvatarMap(line.resId), {cell, [cell](Sprite* sprite) { cell->SetImage(sprite); }});
}

// Up to eight cells stand in one row. More take two, which begin higher up. They are smaller where the screen is too narrow, and a
// single one is larger.
void GameRewardController::ArrangeCells() {
	constexpr size_t MOST_IN_A_ROW = 8;
	constexpr float MARGIN = 48;
	constexpr float SCALE_ALONE = 1.4f;
	bool isTwoRows = listRewardItems.size() > MOST_IN_A_ROW;
	groupReward->SetRows(isTwoRows ? 2 : 1);
	if (isTwoRows) {
		headerObject->SetPosition(titlePos2->GetPosition());
		groupReward->node->SetPosition(groupRewardPos2->GetPosition());
	}
	Layout::Rebuild(groupReward->node);
	float room = node->GetSize().x - 2 * MARGIN;
	float largest = listRewardItems.size() == 1 ? SCALE_ALONE : 1;
	groupReward->node->SetLocalScale(std::min(room / Layout::GetPreferredWidth(groupReward->node), largest));
}
