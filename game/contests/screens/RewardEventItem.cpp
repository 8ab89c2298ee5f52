#include "game/contests/screens/RewardEventItem.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/contests/APIEventManager.h"
#include "game/contests/TableTrophy.h"
#include "game/contests/screens/UIEventLeaderBoard.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameRewards.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/ResourceManager.h"
#include "game/economy/screens/RewardItem.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

REGISTER(RewardEventItem)

void RewardEventItem::InitUiData(int index) {
	indexItem = index;
	SetUpRanking();
	SetReward(ParseListReward(APIEventManager::listEventReward[size_t(index)].reward_gift));
	SetUpBgMe();
}

void RewardEventItem::SetUpRanking() {
	const ModelRewardEvent& row = APIEventManager::listEventReward[size_t(indexItem)];
	std::string ranks = std::to_string(row.rank_from);
	if (row.rank_to != row.rank_from) {
		ranks += " - " + (row.rank_to == ModelRewardEvent::TO_THE_LAST ? "<size= 20>∞</size>" : std::to_string(row.rank_to));
	}
	txtRank->SetText(ranks);
}

// --- gifts ---

void RewardEventItem::SetReward(const std::vector<GameRewardItem>& rewards) {
	SetUpCup();
	const bool hasAllBoosters = APIEventManager::listEventReward[size_t(indexItem)].has_all_boost > 0;
	objAllBoost->SetActive(hasAllBoosters);
	for (const Ref<RewardItem>& cell : rewardItem) {
		const GameRewardItem* gift = hasAllBoosters ? nullptr : GameUtils::FindGameRewardItem(rewards, cell->rewardType);
		cell->node->SetActive(gift != nullptr);
		if (gift) {
			cell->Init(*gift, false);
		}
	}
	if (hasAllBoosters) {
		SetUpAllBoost(rewards);
	}
}

void RewardEventItem::SetUpCup() {
	const int trophy = APIEventManager::listEventReward[size_t(indexItem)].trophy_type;
	objCup->SetActive(trophy != 0);
	if (trophy == 0) {
		return;
	}
	auto table = GameConfigManager::Get<TableTrophy>();
	if (!table) {
		return;
	}
	auto cup = std::ranges::find(table->datas, trophy, &ModelTrophy::id);
	Sprite* picture = cup == table->datas.end() ? nullptr : ResourceManager::LoadEventSprite(cup->name_cup);
	if (picture) {
		imgCup->SetSprite(picture);
	}
}

void RewardEventItem::SetUpAllBoost(const std::vector<GameRewardItem>& rewards) {
	txtAllBoost->SetText("x" + std::to_string(APIEventManager::listEventReward[size_t(indexItem)].has_all_boost) + " " + I18nExtension::GetTextI18n("all_boosts"));
	auto show = [&rewards](REWARD_TYPE type, Node* part, Text* amount) {
		const GameRewardItem* gift = GameUtils::FindGameRewardItem(rewards, type);
		part->SetActive(gift != nullptr);
		if (gift) {
			amount->SetText(gift->GetQuantityText());
		}
	};
	show(REWARD_TYPE::GEM, imgGemAll->node, txtGemAll);
	show(REWARD_TYPE::HEART, objHeartInfinity, txtInfinityAll);
}

// --- the player's own ---

void RewardEventItem::SetUpBgMe() {
	const UIEventLeaderBoard* boards = UIEventLeaderBoard::Instance;
	const ModelRewardEvent& row = APIEventManager::listEventReward[size_t(indexItem)];
	const bool isMine = boards && boards->myItemRankingData.score > 0 && boards->myItemRankingData.rank >= row.rank_from
		&& boards->myItemRankingData.rank <= row.rank_to;
	bgPanel->SetSprite(isMine ? sprMe : sprNormal);
}
