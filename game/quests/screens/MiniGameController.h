#pragma once

#include "game/data/GameRewards.h"
#include "game/quests/TableMiniGame.h"
#include "game/ui/popups/UIPopWindows.h"

class Image;
class ItemBallons;

// The grand opening of the next restaurant: balloons rise for some seconds, and a chest brings what was in those that were popped.
// The chest replaces the gift for all keys, which then counts as taken. Nothing opens this game yet.
class MiniGameController : public UIPopWindows {
public:
	static inline Ref<MiniGameController> Instance; // while it is open

	void OnClickBtnClose() override {}

	// --- for its balloons ---
	const ItemMiniGame& GetRow() const { return row; }
	int GetNextRest() const { return nextRest; }
	bool IsEnd() const { return isEndMiniGame; }
	// The first balloon was popped.
	void StartCountDown();
	// For the lesson: pops the first balloon.
	void FinishTutorialMini();

	// --- the story before it, for buttons of the template ---
	void ShowImgMap();
	void ShowImgMapTip2();
	void ShowImgGamePlay();
	void ShowPanelMiniGame();

protected:
	void OnStart() override;

private:
	void ReadRow();
	void SetTexts();
	void ShowContent();
	void OpenMiniGame();
	void CountDown();
	void Spawn();
	void MakeBalloon(Vector3 place);
	void FinishGame();
	GameRewards CountRewards() const;
	void OnChestClaimed();

	ItemMiniGame row;
	int currentRest = 1;
	int nextRest = -1;
	int timeMiniGame = 0; // seconds left
	int numCount = 0;     // the balloon that is copied next
	bool isEndMiniGame = false;
	Tween pulse;

	Ref<Image> imgBlue; // shades the map
	Ref<Node> contenMinigame;
	Ref<ItemBallons> ballCenter;
	Ref<Node> bubbleMini;
	Ref<Node> parentBallon;
	std::vector<Ref<Node>> spawn; // where balloons come from
	std::vector<Ref<ItemBallons>> listBalloons; // are copied in turn
	Ref<Node> animationWin;
	Ref<Text> txtTimeMini;
	Ref<Text> txtTileRest;
	Ref<Image> imgIconMap;
	Ref<Image> imgIconGamePlay;
	Ref<Node> ObjTips1;
	Ref<Node> ObjTips2;
	Ref<Text> txtTips1;
	Ref<Text> txtTips2;
	Ref<Text> txtTips3;
	COMPONENT(MiniGameController, UIPopWindows, imgBlue, contenMinigame, ballCenter, bubbleMini, parentBallon, spawn, listBalloons, animationWin, txtTimeMini,
		txtTileRest, imgIconMap, imgIconGamePlay, ObjTips1, ObjTips2, txtTips1, txtTips2, txtTips3)
	OPERATIONS(ShowImgMap, ShowImgMapTip2, ShowImgGamePlay)
};
