#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"
#include "game/ui/effects/ChestType.h"

class Button;
class LevelItem;

// The list of the current restaurant's levels, with the button that goes on with the next one. After the last open level
// stands the gate, a chest that asks for keys; the last one opens the next restaurant.
class UISelectLevel : public Singleton<UISelectLevel> {
public:
	// --- what it shows ---
	int idCurrentRest = 0;
	int idNextRest = 0; // -1: there is none
	int idPreviousRest = 0;
	int MaxLevel = 0;     // of the restaurant
	int NumLevelShow = 0; // the last level before the gate
	int LevelChoose = 0;  // tapped since the list was built; 0: none
	// The level that stays marked after it was lost, left, or won after the player had picked it; -1: the one to play next.
	int LevelGameLoseOrBackMap() const;

	// --- what outlives the scene ---
	static inline int levelPlaying = 0; // the level that the player picked himself, in this restaurant; 0: none
	static inline int idResPlaying = 1;
	static inline bool isMapChangeLevleRecoment = false; // the map advises another level than before
	static inline Ref<LevelItem> currentFakeKeyLevelItem; // the gate that shows one key less, until that has arrived

	// --- building ---
	// The map has turned to another restaurant.
	void OnMapChange(int idRest);
	// Builds it anew.
	void ResetLevel();
	void Show();
	void Hide();
	void CheckShowBtnNextBack();
	// Marks the level that was chosen.
	void SetNewBgLevel();

	// --- finding levels; they count from 1 ---
	void ScrollToLevel(int levelScroll);
	// To the level to play next, or played last, which is forgotten then.
	void ScrollToLevelRecomentNew();
	void ScrollToLevelLastPlay();
	// Null when it isn't on the screen.
	LevelItem* GetLevelItemByLevelIndex(int levelScroll);
	// Scrolls there first.
	Node* GetItemWithLevel(int level);
	void ScrollToIndexAndOpenGoal(int levelScroll);

	// --- the buttons ---
	Ref<Button> btnNextLevel;
	void OnClickBtnNextLevel();
	void PlayLevelReplay();
	void OnClickBtnNavigation();
	void OpenNavigation();
	// A hand that points at the next level for a while.
	void ShowAnimHandBtnNextLv();
	void HideAnimHandBtnNextLv();

	// --- gates and keys ---
	// The gift for all keys of the restaurant.
	void OnClickBtnUnlock();
	// Gives it, if it is due, and leads to the next restaurant. False: nothing was given.
	bool CheckClaimLastStage(Action<> showCommingSoon = {});
	bool rewardLastStage = false; // it was given while this map was open
	void SetRewardLastStage() { rewardLastStage = true; }
	// After the keys or the next restaurant have changed. With autoShowGiftBox it gives the gift; where there is none, it calls
	// one of the others: at the last restaurant of the map the second one.
	void CheckShowAnimGiftBox(bool autoShowGiftBox, Action<> onDontShowGift = {}, Action<int> onShowComingSoon = {});
	// The key of the last level flies to the gate.
	void RunEffectAddKey();
	// The levels behind a gate that has just opened pop in.
	void RunFxOpenLevel();

	// How the gate's chest looks and flies: the gate tells it.
	ChestType chestType = ChestType::Normal;
	float scaleRouteFly = 0.5f;
	float speedRouteFly = 1.5f;
	void SetChestType(ChestType type) { chestType = type; }
	void SetScaleRouteFly(float value) { scaleRouteFly = value; }

	// After the player has chosen which progress to keep.
	void CheckSyncData();

	COMPONENT(UISelectLevel, Singleton<UISelectLevel>, btnNextLevel, scaleRouteFly, speedRouteFly)
};
