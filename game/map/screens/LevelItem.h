#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/drawing/Sprite.h"
#include "game/ui/effects/ChestType.h"

#include <vector>

class Button;
class ChestAnimation;
class MsgIndicatorController;
class Text;
class UISelectLevel;

// A cell of the level list. The one after the last open level is the gate: a chest, and the keys that open it.
class LevelItem : public Component {
public:
	static inline int lvMaxhaveStar = 0; // the highest level with a star among the cells made since the list began anew

	// A tester has begun this restaurant anew: its chest shows again, though the next restaurant was played.
	static inline bool (*isBegunAnew)(int restaurant) = [](int) { return false; };

	// indexLevel counts from 0.
	void InitData(int indexLevel);

	// OnTapkButtonLevel is the player's tap. OnClickButtonLevel is for the game's own: the map may still open a level by itself afterwards.
	void OnTapkButtonLevel();
	void OnClickButtonLevel();
	void OnClickBtnGift();
	// Explains what the chest is for.
	void ShowPopupInfor();

	// Shows anew how far the player is, and which level is chosen.
	void OnSetTypeLevel();

	// --- the gate; any other cell does nothing, and calls nobody back ---
	// Shows how many keys are there, but for the one that is on its way.
	void SetKeyRequire();
	// The chest grows: a key has arrived.
	void AddKey();
	// The chest leaves its place, to open in the middle of the screen.
	void OffChestWhenPlayRouteFly(Action<> onCompleted = {});

	// A new cell pops in; each later one waits a little longer.
	void RunAnimUnlockLevel(int indexLevel);

	Ref<Button> btnGiftBox;
	Ref<ChestAnimation> chestAnimation;
	Ref<Node> groupKeyRequire;
	ChestType chestType = ChestType::Normal;

protected:
	void OnStart() override;

private:
	// The highest level that was won.
	int GetPassedLevels() const;
	bool IsChosen(const UISelectLevel& list) const;
	void SetStatusLevelChoose();
	void SetStatusLevelPass();
	void SetStatusLevelLock(bool hasNumber);
	void ShowStars();
	void ShowKey();

	// The list if this cell is its gate, else null.
	UISelectLevel* GetListOfGate() const;
	bool HasChest(const UISelectLevel& list) const;
	void CheckShowIconGiftBox();
	void ShowChest(UISelectLevel& list, ChestType type);
	void PlayChest();
	void ShowKeys(int count);

	// True for a level behind the gate: the gate's chest then says what opens it.
	bool ExplainGate() const;
	void NotePick() const;

	int level = 1;
	int tier = 1; // the next one to win
	int maxTier = 3;
	int restaurant = 1;
	int keyRequire = 0;

	Ref<Node> groupLevel; // all but the gate
	Ref<Button> btnLevel;
	Ref<Text> txtLevel;
	Ref<Node> flareEffectGo;
	Ref<Node> groupIconLock;
	Ref<Node> lockBelowNumber;
	Ref<Node> lockOfGate; // in the place of a number
	std::vector<Ref<Node>> listStar; // one for each stage
	std::vector<Ref<Node>> listKey;
	Ref<Sprite> sprOpen;
	Ref<Sprite> sprWon; // in all stages
	Ref<Sprite> sprNext;
	Ref<Sprite> sprLocked;
	Ref<Node> groupLvNext; // the gate
	Ref<Text> txtKeyRequire;
	Ref<MsgIndicatorController> msgIndicatorCtrl;

	COMPONENT(LevelItem, Component, btnGiftBox, chestAnimation, groupKeyRequire, groupLevel, btnLevel, txtLevel, flareEffectGo, groupIconLock,
		lockBelowNumber, lockOfGate, listStar, listKey, sprOpen, sprWon, sprNext, sprLocked, groupLvNext, txtKeyRequire)

	// --- nothing calls these yet ---
public:
	int GetLevel() const { return level; }
	// Counts also the key that is on its way.
	void UpdateCurrentKeyRequire();
	// Hides the lock, as if the level was open.
	void HideLevelLock();
};
