#pragma once

#include "engine/ui/ListView.h"
#include "game/foundation/Singleton.h"

#include <set>

class AchievementItem;
class OneItemReward;

// The list in UIAchievement, with what its rows share.
class ScrollAchievement : public Singleton<ScrollAchievement> {
public:
	// Bars grow once, and again after a claim.
	std::set<int> lstIdItem;
	// The claimed gems fly to the top bar from there.
	void CreatReward(Vector3 from);
	// For the lesson: claims in the first row that was made while it was on.
	void ClickClaimItemTut();

protected:
	void OnStart() override;

private:
	ListRow* OnGetItemByIndex(ListView* list, int index);

	Ref<ListView> scrollAchievement;
	Ref<OneItemReward> rewardFly; // the original of what flies; above the list, which cuts off what leaves it
	COMPONENT(ScrollAchievement, Singleton<ScrollAchievement>, scrollAchievement, rewardFly)

	int NumAchievement = 1;
	bool isHasTut = false;
	Ref<AchievementItem> itemTut;
};
