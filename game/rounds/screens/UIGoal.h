#pragma once

#include "engine/ui/Image.h"
#include "game/ui/popups/UIPopWindows.h"

class Text;
struct GoalKind;

// The banner over a freshly loaded level: it tells the goal once more, and its pictures fly to their places in the level's
// display. It goes by itself. Whoever opens it starts the level when it is gone, as LevelEntrance does.
class UIGoal : public UIPopWindows {
public:
	void OnShow() override;
	void InitData();
	// For an endless level: the player's best score is the one to beat.
	void SetUiGoalEvent();

protected:
	void OnEnable() override;
	void OnDestroy() override;
	void OnShowAnimation() override;
	void OnHideAnimation(Action<> onHideDone) override;
	void HideAnimationSound() override {}

private:
	void ShowGoal(const GoalKind& goal);
	void ShowTimeOrGuests(int timeLevel, int numCus);
	void Arrange(int conditions);
	void FitFrame(float top, float bottom);
	float GetHiddenY() const;
	void ShowCharacter();
	void FlyIcons();
	void Fly(Node* icon, Vector3 target, bool showsDisplay = false);

	Vector3 characterPlace;

	Ref<Node> barConditon;
	Ref<Node> frame;
	Ref<Node> line;
	Ref<Node> line1;
	Ref<Node> objGoal;
	Ref<Image> iconGoal;
	Ref<Text> txtGoal;
	Ref<Text> txtGoalValue;
	Ref<Node> objGroupType;
	Ref<Node> objGroupCus;
	Ref<Node> iconCus;
	Ref<Text> txtCusValue;
	Ref<Node> objGroupTime;
	Ref<Node> iconTime;
	Ref<Text> txtTimeValue;
	Ref<Node> objGroupCondition;
	Ref<Node> objBurn;
	Ref<Node> iconBurn;
	Ref<Node> objTrash;
	Ref<Node> iconTrash;
	Ref<Node> objCusLeave;
	Ref<Node> iconCusLeave;
	Ref<Node> iconChar;
	Ref<Image> imgBlack;

	COMPONENT(UIGoal, UIPopWindows, barConditon, frame, line, line1, objGoal, iconGoal, txtGoal, txtGoalValue, objGroupType, objGroupCus, iconCus, txtCusValue,
		objGroupTime, iconTime, txtTimeValue, objGroupCondition, objBurn, iconBurn, objTrash, iconTrash, objCusLeave, iconCusLeave, iconChar, imgBlack)
};
