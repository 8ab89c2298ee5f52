#pragma once

#include "engine/core/Component.h"
#include "game/level/data/GameplayConfig.h"

// Holds a restaurant's settings while they are worked on.
class GameplayConfigPacker : public Component {
public:
	GameplayConfig gameplayConfig;

	// What guests may order together, as copied out of a spreadsheet: one order a line.
	void AutoFillIDlist();

	COMPONENT(GameplayConfigPacker, Component, gameplayConfig)
	OPERATIONS(AutoFillIDlist)
};

// Takes over from another restaurant's settings what guests may order together.
class GetMenuOrder : public Component {
public:
	Ref<GameplayConfigPacker> gpConfigBase; // gets them
	Ref<GameplayConfigPacker> gpConfigCopy; // has them; one is made when the template names none

	// Raises an error when the other one has more.
	void CopyMenuOrder();

	COMPONENT(GetMenuOrder, Component, gpConfigBase, gpConfigCopy)
	OPERATIONS(CopyMenuOrder)

protected:
	void OnCreate() override;
};
