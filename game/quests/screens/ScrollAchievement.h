#pragma once

#include "engine/ui/ListView.h"
#include "game/foundation/Singleton.h"

#include <set>

class AchievementItem;
class OneItemReward;

// The list in UIAchievement, with what its rows share.
class ScrollAchievement : public Singleton<ScrollAchievement> {
public:
	// The achievements whose bars have grown since the list opened: each does once, and again after a claim.
	std::set<int> lstIdItem;
	// The claimed gems fly from this place to the top bar.
	void CreatReward(Vector3 from);
	// For the lesson: claims the first row's achievement.
	void ClickClaimItemTut();

protected:
	void OnStart() override;

private:
	ListRow* OnGetItemByIndex(ListView* list, int index);

	Ref<ListView> scrollAchievement;
	Ref<OneItemReward> rewardFly; // is copied for each flight
	COMPONENT(ScrollAchievement, Singleton<ScrollAchievement>, scrollAchievement, rewardFly)

	int NumAchievement = 1;
	bool isHasTut = false;
	Ref<AchievementItem> itemTut;
};
