#pragma once

#include "engine/values/Color.h"
#include "engine/values/Vector.h"
#include "game/foundation/Singleton.h"
#include "game/level/MODE_GAMEPLAY.h"

#include <map>

class Image;
class Text;

// The top of a level's display: the clock, and where the icons of the goal and its conditions are.
class SupportUIGameplay : public Singleton<SupportUIGameplay> {
public:
	// isCountDown: the level isn't endless, so either time or customers run out.
	void SetUpTopbar(bool isCountDown, int numCondition, bool isActiveComboBar);
	// Seconds.
	void SetCountDownTimer(int timeRemain);
	// Where each condition of the level shows.
	std::map<MODE_GAMEPLAY, Ref<Node>> listGamePlayModeIcons;
	void ClearListGamePlayModeIcons() { listGamePlayModeIcons.clear(); }

	// Positions in the world.
	Vector3 GetPosGoal() const;
	Vector3 GetPosIconCus() const;
	Vector3 GetPosIconTime() const;
	Vector3 GetPosCusLeave() const { return GetPosCondition(MODE_GAMEPLAY::CUSTOMER_NO_LEAVES); }
	Vector3 GetPosBurn() const { return GetPosCondition(MODE_GAMEPLAY::NO_BURNT); }
	Vector3 GetPosTrash() const { return GetPosCondition(MODE_GAMEPLAY::NO_TRASH); }
	Vector3 GetPosTrash2() const { return GetPosTrash(); }
	Vector3 GetFocusGoalProgres() const;
	Node* GetIconCus() const { return iconCus; }
	Node* GetIconTime() const { return iconTime; }
	// Hides the icons while their pictures are still flying to them.
	void HideAllIcon();
	void ShowAllIcon();

private:
	void SetIconScale(float scale);
	// Of the first condition's icon where the level hasn't this one.
	Vector3 GetPosCondition(MODE_GAMEPLAY mode) const;

	Ref<Node> iconCus;
	Ref<Node> iconTime;
	Ref<Node> focusGoalIcon;
	Ref<Node> focusGoalProgress;
	Ref<Node> groupCus;
	Ref<Node> iconGoal;
	Ref<Node> groupTimer;
	Ref<Node> combo;
	Color colorTime1; // from calm to urgent
	Color colorTime2;
	Color colorTime3;
	Color colorTime4;
	Color colorTime5;
	Ref<Image> imgTimer;
	Ref<Text> txtTimer;
	std::vector<Ref<Node>> listCondition;
	std::vector<Ref<Node>> listBg; // by the number of conditions
	int timeTotal = 0;

	COMPONENT(SupportUIGameplay, Singleton<SupportUIGameplay>, iconCus, iconTime, focusGoalIcon, focusGoalProgress, groupCus, iconGoal,
		groupTimer, combo, colorTime1, colorTime2, colorTime3, colorTime4, colorTime5, imgTimer, txtTimer, listCondition, listBg)

	// --- nothing calls these yet ---
public:
	Vector3 GetFocusIconGoal() const; // in the world
};
