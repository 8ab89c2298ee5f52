#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "game/ui/effects/ChestType.h"

class Button;
class ChestAnimation;

// A cell of the level list. The one after the last open level is the gate: a chest, and the keys that open it.
class LevelItem : public Component {
public:
	static inline int lvMaxhaveStar = 0; // the highest level with a star among the cells made since the list began anew

	// For the level after this one.
	void InitData(int indexLevel);
	int GetLevel() const { return level; }

	// The player's tap, and that of everybody else: it leaves alone what the map does by itself afterwards.
	void OnTapkButtonLevel();
	void OnClickButtonLevel();
	void OnClickBtnGift();

	// --- looks; the list calls them, too ---
	void OnSetTypeLevel();
	void SetStatusLevelChoose();
	void SetStatusLevelPass();
	void SetStatusLevelLock();
	void SetIconLevelLock();

	// --- the gate; any other cell does nothing, and calls nobody back ---
	void CheckShowIconGiftBox();
	// How many of its keys are there: one less while the last one is on its way, and all once it has arrived.
	void SetKeyRequire();
	void UpdateCurrentKeyRequire();
	// The chest grows: it appears, or a key has arrived.
	void AddKey();
	// The chest leaves its place, to open in the middle of the screen; or opens where it stands.
	void OffChestWhenPlayRouteFly(Action<> onCompleted);
	void OffChestWhenTutOpenChestClick(Action<> onCompleted);
	// What it is for.
	void ShowPopupInfor();

	// A new cell pops in; each later one waits a little longer.
	void RunAnimUnlockLevel(int indexLevel);

	Ref<Button> btnGiftBox;
	Ref<ChestAnimation> chestAnimation;
	Ref<Node> groupKeyRequire;
	bool isAddToList = false; // the list knows it
	ChestType chestType = ChestType::Normal;

private:
	int level = 1;

	COMPONENT(LevelItem, Component, btnGiftBox, chestAnimation, groupKeyRequire)
};
