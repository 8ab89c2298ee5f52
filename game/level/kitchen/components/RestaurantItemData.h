#pragma once

#include "game/foundation/RectTransformData.h"

#include <optional>
#include <vector>

// Where a kitchen item stands and how it starts. Every item has one.
struct RestaurantItemData {
	bool createdWhenLoadScene = true; // there from the start of a level; otherwise only once somebody creates it
	bool clickEffect = true;          // a touch squeezes it for a moment
	bool inverveOrder = false;        // later positions are drawn behind earlier ones
	bool doubleClickHasDelay = false; // a double tap counts only when no third follows
	int startAtAnimationPercent = -1; // 0 or more: how far its first animation has come when the level begins
	float delayAtCreateItem = 0;             // seconds until a part that was created with an animation is seen
	float delayAtCreateItemAtRootActive = 0; // the same, whenever a part is shown
	bool stopSpineAnimationOnStartup = false;
	bool notSetToSetupPoseWhenPlayAnim = false; // animations go on from the pose before them
	std::string parentTransformName;            // the layer of the kitchen that holds it
	std::vector<std::optional<QuillBarrow::RectTransformData>> rectTransformDatas; // one for each position
	std::vector<QuillBarrow::RectTransformData> touchAreas; // the same; none: it can't be touched
	RECORD(createdWhenLoadScene, clickEffect, inverveOrder, doubleClickHasDelay, startAtAnimationPercent, delayAtCreateItem,
		delayAtCreateItemAtRootActive, stopSpineAnimationOnStartup, notSetToSetupPoseWhenPlayAnim, parentTransformName, rectTransformDatas,
		touchAreas)

	int GetTotalPositions() const { return int(rectTransformDatas.size()); }
};
