#pragma once

#include "engine/core/Ref.h"
#include "game/level/PREVIOUS_GAMEPLAY_STATE.h"

class Image;
class Node;
class Sprite;

// How far a level's goal got and which of its conditions held, as the popups around a level's end show it.
// isFinish is the goal's code in the level's data.
namespace GoalMarks {
	// Coins, dishes, likes or served guests: what the goal counts.
	int GetScore(int isFinish);
	// The same's picture.
	void ShowIcon(Image* icon, int isFinish);

	// One condition: its row is shown where the level has it, with the mark for kept or broken.
	struct Condition {
		bool isAsked = false;
		PREVIOUS_GAMEPLAY_STATE brokenBy = PREVIOUS_GAMEPLAY_STATE::_COUNT;
		Ref<Node> row;
		Ref<Image> mark;
		bool isBreaking = false; // right now, with an offer to go on
	};
	void ShowCondition(const Condition& condition, Sprite* kept, Sprite* broken);
}
