#pragma once

#include "game/data/GameRewards.h"
#include "game/ui/popups/UIPopWindows.h"

class Image;
class RewardItem;

// Welcomes the player to a restaurant that has just opened, with something to start with.
class UIUnlockNewRest : public UIPopWindows {
public:
	// okCallBack notes that the player has the rewards, in the frame in which they are given.
	void Init(int restId, const GameRewards& rewards, Action<> okCallBack);
	using UIPopWindows::Init;

	void OnShow() override;
	void OnClickBtnOutSide() override {} // only btnOk gives the rewards

protected:
	void OnStart() override;

private:
	void AddCell(const GameRewardItem& item, float delay);
	void OnClickBtnOk();
	Routine FlyRewards();
	void Fly(RewardItem* cell, Action<> onArrived);
	void OnAllArrived();

	Ref<Image> imgRest;
	Ref<RewardItem> flyItemReward;  // the two that are copied: one that flies, and one that stands in the popup
	Ref<RewardItem> itemInitPrefab;
	Ref<Node> rewardRoot;
	Ref<Button> btnOk;
	Ref<Text> txtContent;

	int restId = 1;
	GameRewards currentReward;
	Action<> okCallBack;
	std::vector<Ref<RewardItem>> listRewardItem;
	bool isClaimed = false;

	COMPONENT(UIUnlockNewRest, UIPopWindows, imgRest, flyItemReward, itemInitPrefab, rewardRoot, btnOk, txtContent)
};
