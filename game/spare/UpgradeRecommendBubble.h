#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"
#include "game/data/UpgradeCfg.h"

#include <optional>

class Image;
class Sprite;
class Text;

// A bubble over a button that leads to the upgrades: it names an item, and goes after a while.
class UpgradeRecommendBubble : public Component {
public:
	std::optional<UpgradeData> currentUpgradeData; // the item that it named last

	// previousMulti is that of the restaurant's table.
	void Show(const UpgradeData& data, Sprite* spriteItem, const std::string& previousMulti);
	void AutoHide();

private:
	Ref<Image> imgItem;
	Ref<Text> txtName;
	Tween hideTween;

	COMPONENT(UpgradeRecommendBubble, Component, imgItem, txtName)
};
