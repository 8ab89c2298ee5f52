#pragma once

#include "engine/core/Action.h"
#include "engine/motion/Tween.h"
#include "game/foundation/Singleton.h"
#include "game/quests/TableStarGift.h"

class Image;
class RewardBoxStarGift;
class Text;

// The map's bar of stars with the gift boxes of one stage, for the restaurant that is shown.
class StarGiftBoxController : public Singleton<StarGiftBoxController> {
public:
	// Builds the bar anew.
	void CheckShowStreak();
	// Fills it up to the star that has just arrived.
	void UpdateProcessWithAnim(Action<> onFinish);
	// Gives the first box that is reached. False when there is none; onFinish isn't called then.
	bool CanShowRewardGift(Action<> onFinish);

	// Tells how many stars a box needs, or that it was taken. Hides that when the same box is touched again.
	void ShowMsgRequireStar(Node* box, int indexGift, bool isClaimed);
	void HideMsgRequireStar();

	// --- for the star that flies to it ---
	Vector3 GetStarPos() const;
	void SetCurrentStar();
	void ShowFxStarClaim();
	void ShowTutFocus();
	void HideTutFocus();

protected:
	void OnEnable() override;
	void OnDestroy() override;

private:
	float GetPart(int stars) const;
	void PlaceBoxes();
	void OpenBox(const StarGiftBoxModel& box, Vector3 place, const Action<>& onFinish);

	int restId = 1;
	std::vector<StarGiftBoxModel> listCurrentModel; // the boxes on the bar
	int starInStageBefore = 0; // stars that the stages before take
	int maxStarInStage = 1;    // stars that this stage takes
	int currentStar = 0;
	std::vector<Ref<RewardBoxStarGift>> listGift;
	int shownBox = -1;
	Tween hiding;

	float scaleIpad = 1.15f;
	float scaleNormal = 1;
	Ref<Node> rootScale;
	Ref<Text> txtRound;
	Ref<Image> imgProcess;
	Ref<Node> spark; // runs ahead of the bar's end
	Ref<Node> objTut;
	Ref<RewardBoxStarGift> objGift; // are copied for each box
	Ref<RewardBoxStarGift> bigBox;
	Ref<Node> msgFinishBox;
	Ref<Node> msgRequireStar;
	Ref<Text> txtRequireStar;
	COMPONENT(StarGiftBoxController, Singleton<StarGiftBoxController>, scaleIpad, scaleNormal, rootScale, txtRound, imgProcess, spark, objTut, objGift, bigBox,
		msgFinishBox, msgRequireStar, txtRequireStar)
};
