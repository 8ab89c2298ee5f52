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
	range = APIEventManager::listEventReward[size_t(index)];
	SetUpRanking();
	SetReward(ParseListReward(range.reward_gift));
	SetUpBgMe();
}

void RewardEventItem::SetUpRanking() {
	std::string ranks = std::to_string(range.rank_from);
	if (range.rank_to != range.rank_from) {
		ranks += " - " + (range.rank_to == ModelRewardEvent::TO_THE_LAST ? "<size= 20>∞</size>" : std::to_string(range.rank_to));
	}
	txtRank->SetText(ranks);
}

// --- gifts ---

void RewardEventItem::SetReward(const std::vector<GameRewardItem>& rewards) {
	SetUpCup();
	const bool hasAllBoosters = range.has_all_boost > 0;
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
	objCup->SetActive(range.trophy_type != 0);
	auto table = GameConfigManager::Get<TableTrophy>();
	if (range.trophy_type == 0 || !table) {
		return;
	}
	auto cup = std::ranges::find(table->datas, range.trophy_type, &ModelTrophy::id);
	Sprite* picture = cup == table->datas.end() ? nullptr : ResourceManager::LoadEventSprite(cup->name_cup);
	if (picture) {
		imgCup->SetSprite(picture);
	}
}

void RewardEventItem::SetUpAllBoost(const std::vector<GameRewardItem>& rewards) {
	txtAllBoost->SetText("x" + std::to_string(range.has_all_boost) + " " + I18nExtension::GetTextI18n("all_boosts"));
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
	const EventQM::ItemRanking me = boards ? boards->myItemRankingData : EventQM::ItemRanking();
	const bool isMine = me.score > 0 && me.rank >= range.rank_from && me.rank <= range.rank_to;
	bgPanel->SetSprite(isMine ? sprMe : sprNormal);
}
