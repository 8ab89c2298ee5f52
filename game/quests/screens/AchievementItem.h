#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "game/quests/DataAchievement.h"
#include "game/quests/TableAchievement.h"

class Button;
class Image;

// An achievement in the list: how far its present step is, and what that pays.
class AchievementItem : public Component {
public:
	void InitData(int indexAchi);
	void OnClickButtonClaim();

private:
	void SetDataItem();
	void SetTextGoal();
	void SetReward();
	void SetProcessBar();
	void SetBgAchievement();
	bool IsCompleteAll() const { return size_t(modelData.Step) >= modelItem.rewards.size(); }

	Ref<Image> imgBg;
	Ref<Sprite> bgNormal;
	Ref<Sprite> bgFinishAll;
	Ref<Image> iconAchi;
	std::vector<Ref<Node>> iconStar; // one for each step claimed
	Ref<Text> txtAchiName;
	Ref<Text> txtContent;
	Ref<Node> groupProcess;
	Ref<Image> imgProcess;
	Ref<Text> txtProcess;
	Color colorProgressDefault{0.29f, 0.17f, 0.17f, 1}; // txtProcess's outline on the empty bar, and once the bar is half full
	Color colorProgressFocus{0.29f, 0.17f, 0.17f, 1};
	Ref<Node> groupReward;
	std::vector<Ref<Node>> rewardList; // a cell for each line
	std::vector<Ref<Text>> txtNumReward;
	std::vector<Ref<Image>> iconReward;
	Ref<Button> btnClaim;
	Ref<Node> txtComplete;
	Ref<Node> fxClaim; // plays by itself
	COMPONENT(AchievementItem, Component, imgBg, bgNormal, bgFinishAll, iconAchi, iconStar, txtAchiName, txtContent, groupProcess, imgProcess, txtProcess,
		colorProgressDefault, colorProgressFocus, groupReward, rewardList, txtNumReward, iconReward, btnClaim, txtComplete, fxClaim)

	AchievementModel modelItem;
	ModelAchievementData modelData;
	Tween fill;
};
