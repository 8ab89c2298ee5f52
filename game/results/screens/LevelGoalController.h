#pragma once

#include "game/level/data/GameplayDataRow.h"
#include "game/level/data/MenuDataRow.h"
#include "game/ui/UIPopWindows.h"

// What a level asks for, before it is played. The same popup comes when a lost level is to be played again.
class LevelGoalController : public UIPopWindows {
public:
	static inline Ref<LevelGoalController> Instance; // the one that is open

	// levelReplay: -1 for a level that isn't played again from the list of all levels.
	void SetData(const Gameplay::GameplayDataRow& gamePlayDataRow, int levelIdx, int tier, int levelReplay, const Gameplay::MenuDataRow& menuRow);
	// It follows a lost level: playing starts that one again, closing calls back.
	void SetOpenByGameLose(Action<> closeCallBack);
	void HideUpgradeAnim();

	void OnShow() override;

private:
	Gameplay::GameplayDataRow gamePlayDataRow;
	int levelId = 0;
	int tier = 0;
	int levelReplay = -1;
	bool openByGameLose = false;
	Action<> closeCallBack;

	COMPONENT(LevelGoalController, UIPopWindows)
};
