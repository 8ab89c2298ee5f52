#pragma once

#include "engine/core/Component.h"

class SkeletonView;
class Text;

// Shows after a won level what came into the piggy bank. It is there only while the player has one.
class PiggyBankDropDown : public Component {
protected:
	void OnEnable() override;

private:
	void PlayAddEffect();
	void ShowAdded();

	Ref<SkeletonView> spine;
	Ref<Text> txtGem;
	Ref<Node> gemEffect; // "+1"
	Ref<Text> txtAddAmount;

	COMPONENT(PiggyBankDropDown, Component, spine, txtGem, gemEffect, txtAddAmount)
};
