#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/PointerEvent.h"
#include "game/tour/WorldTourData.h"
#include "game/ui/popups/UIPopWindows.h"

class ListRow;
class ListView;
class UIHelper;
class UIWorldTourFx;
class UIWorldTourHeart;
class UIWorldTourProgress;
class WorldTourChildItem;

namespace EventQM {
	class MsgRewardInfor;
}

// The world tour's screen: its restaurants as a list, and below it the gifts for stars. It opens from the map's
// button, and after each level of the tour.
class UIWorldTour : public UIPopWindows, public TakesPress {
public:
	static inline Ref<UIWorldTour> Instance;

	// The level that is marked, by its restaurant and its number on the tour; -1: none.
	int currentSelectedRestId = -1;
	int currentSelectedLevelId = -1;
	void OnLevelSelected(int rest_id, int level_id);
	void UpdateAllLevelButtons();

	void OnShow() override;
	void OnPointerDown(const PointerEvent& event) override;

	// --- bubbles; showing one again at the same place hides it ---
	void ShowRewardBubble(Vector3 position, const std::vector<GameRewardItem>& listGameRewardItem, const WorldTourRewardData& rewardData);
	void HideRewardBubble();
	void HideMsgInfor();

	// --- against touches: the first lock is for what moves on the screen, the second while it appears ---
	void LockTouch() { touchBlock->SetActive(true); }
	void UnLockTouch() { touchBlock->SetActive(false); }
	void LockTouch2() { touchBlock2->SetActive(true); }
	void UnLockTouch2() { touchBlock2->SetActive(false); }

	// --- buttons ---
	void OnClickBtnPlay();
	void OnClickBtnNext();
	void OnClickBtnPrev();
	void OnClickBtnInfor(Action<> callBack = {});
	// Plays the first restaurant's level, as its lesson asks.
	void ClickChooseRest1();

protected:
	void OnCreate() override;
	void OnStart() override;

private:
	// --- the list (UIWorldTour.List.cpp) ---
	void InitOrReloadScrollView();
	ListRow* OnGetItemByIndex(ListView* listView, int idx);
	void MoveToLastRest();
	void UpdateNaviButtons();
	bool IsWhole(int index) const;
	WorldTourChildItem* GetRow(int index) const; // from 1; null when it isn't shown
	WorldTourChildItem* MoveToRow(int index);

	// --- what it shows ---
	void MarkNextLevel();
	void UpdateHeartUi();
	void OnCountTime();

	// --- the first visit (UIWorldTour.Lesson.cpp) ---
	void CheckShowTut2();
	Routine GlideAlong();
	void CheckTutBubble();

	// --- a star that was won ---
	void ShowProgress();
	void PlayAnimCollectStar(Action<> onFinish);
	Routine FlyStar(Ref<Node> level, Action<> onFinish);

	std::vector<WorldTourResData> listWorldTourData;
	int newestRestCanPlay = 1;
	Vector3 msgInforPosition;
	RoutineHandle countDown;
	Tween hideMsgInforTween;

	Ref<UIWorldTourHeart> uiWorldTourHeart;
	Ref<Node> availableRoot;
	Ref<Node> finishedRoot;
	Ref<Button> btnPlay;
	Ref<EventQM::MsgRewardInfor> msgReward;
	Ref<Node> msgInfor;
	Ref<Text> txtMsgInfor;
	Ref<Node> touchBlock;
	Ref<Node> touchBlock2;
	Ref<UIWorldTourProgress> uiWorldTourProgress;
	Ref<UIWorldTourFx> uiWorldTourFx;
	Ref<UIHelper> helpEventInfor;
	Ref<Node> progressRoot;
	Ref<Text> txtTimer;
	Ref<ListView> scrollRect;
	Ref<Node> rectPopup;
	Ref<Node> rectRoot;
	Ref<Button> btnNext;
	Ref<Button> btnPrev;
	Ref<Button> btnInfor;

	COMPONENT(UIWorldTour, UIPopWindows, uiWorldTourHeart, availableRoot, finishedRoot, btnPlay, msgReward, msgInfor, txtMsgInfor, touchBlock, touchBlock2,
		uiWorldTourProgress, uiWorldTourFx, helpEventInfor, progressRoot, txtTimer, scrollRect, rectPopup, rectRoot, btnNext, btnPrev, btnInfor)

	// --- nothing calls these yet ---
public:
	// Shows a text in a bubble for a moment, or hides the bubble if it is there already.
	void ShowMsgInfor(Vector3 position, const std::string& text);

private:
	void AutoHideMsgInfor();
};
