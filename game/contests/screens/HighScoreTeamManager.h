#pragma once

#include "game/contests/screens/LevelBoard.h"

// The team's best scores in the level that was played last, with the player's new one.
class HighScoreTeamManager : public LevelBoard {
protected:
	void OnStart() override;

	COMPONENT(HighScoreTeamManager, LevelBoard)
};
