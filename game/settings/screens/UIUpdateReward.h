#pragma once

#include "game/data/GameRewards.h"
#include "game/ui/popups/UIPopWindows.h"

class GameRewardController;
class Image;
class RewardItem;

// After an update of the game: what is new, and a gift. The player owns the gift as soon as the popup is there; the button only lets it
// fly to the top bar. The map opens the popup once for each version.
class UIUpdateReward : public UIPopWindows {
public:
	void OnShow() override;
	void Hide() override;

protected:
	void OnStart() override;
	void OnDestroy() override { DropWaitingBox(); }

private:
	void Init();
	void SetButtonPreviosAndNext();
	void DownloadIcon();
	void SetTextDescription();
	void SetReward();
	void SaveReward(Vector3 boxStart);
	void CreateReward(Vector3 boxStart);
	GameRewards GetGameRewards() const { return {lstRewards}; }
	void ShowEffect();
	void AcceptClick();
	void DropWaitingBox();

	Ref<Node> objPopup;
	Ref<RewardItem> itemReward; // copied for each
	Ref<Node> objButtonPrevios; // arrows, for more gifts than the row can show
	Ref<Node> objButtonNext;
	Ref<Node> objReward;
	std::vector<Ref<Node>> lstEffects; // begin once the popup has opened
	Ref<Node> objIconButtonAccept;
	Ref<Text> txtDescription;
	Ref<Node> recttransformReward;
	Ref<Button> btnAccept;
	Ref<Image> iconUpdate;
	float speedRouteFly = 1;
	std::vector<GameRewardItem> lstRewards;
	Ref<GameRewardController> component; // the box that waits for the button, and keeps the top bar hidden
	bool initedItem = false;

	COMPONENT(UIUpdateReward, UIPopWindows, objPopup, itemReward, objButtonPrevios, objButtonNext, objReward, lstEffects, objIconButtonAccept, txtDescription,
		recttransformReward, btnAccept, iconUpdate, speedRouteFly)
};
