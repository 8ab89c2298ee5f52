#include "game/quests/screens/ScrollAchievement.h"

#include "game/data/DataManagerEvent.h"
#include "game/economy/TopbarMap.h"
#include "game/economy/screens/OneItemReward.h"
#include "game/quests/AchievementManager.h"
#include "game/quests/screens/AchievementItem.h"
#include "game/tutorials/TutorialActions.h"
#include "game/tutorials/TutorialMapManager.h"

REGISTER(ScrollAchievement)

static const TutorialActions scrollAchievementActions({
	{"claim_achi", TutorialTap::FOCUS, [] {
		if (ScrollAchievement* list = ScrollAchievement::Instance()) {
			list->ClickClaimItemTut();
		}
		TutorialMapManager::SetFinishTutorial(TutorialMapManager::currentTut.get());
	}},
});

void ScrollAchievement::OnStart() {
	isHasTut = TutorialMapManager::CheckHasCurrentTutorial();
	if (AchievementManager::ListAchievement.empty()) {
		AchievementManager::SortListAchievement();
	}
	NumAchievement = int(AchievementManager::ListAchievement.size());
	scrollAchievement->Init(NumAchievement, this, &ScrollAchievement::OnGetItemByIndex);
}

ListRow* ScrollAchievement::OnGetItemByIndex(ListView* list, int index) {
	if (index < 0 || index >= NumAchievement) {
		return nullptr;
	}
	ListRow* row = list->NewRow("AchievementItem");
	auto* item = row->node->Get<AchievementItem>();
	if (isHasTut && !itemTut) {
		itemTut = item;
	}
	item->InitData(index);
	return row;
}

void ScrollAchievement::CreatReward(Vector3 from) {
	Node* reward = rewardFly->node->Clone(node);
	reward->SetPosition(from);
	reward->SetActive(true);
	reward->Get<OneItemReward>()->FlyAchievement([] {
		if (TopbarMap* bar = TopbarMap::Instance()) {
			bar->ZoomGemTopbar();
		}
		DataManagerEvent::RefreshCounters();
	});
}

void ScrollAchievement::ClickClaimItemTut() {
	if (itemTut) {
		itemTut->OnClickButtonClaim();
	}
}
