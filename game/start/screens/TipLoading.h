#pragma once

#include "engine/core/Component.h"

class Text;

// A line with a tip, for as long as something loads. New players get tips for beginners.
class TipLoading : public Component {
	Ref<Text> txtTip;
	COMPONENT(TipLoading, Component, txtTip)
protected:
	void OnEnable() override;

private:
	Routine ShowTip();
};
