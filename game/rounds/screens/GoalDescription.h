#pragma once

#include "engine/core/Component.h"
#include "engine/ui/PointerEvent.h"

// A picture that explains itself in a bubble when it is touched. Only one does so at a time.
class GoalDescription : public Component, public TakesPress {
public:
	void OnPointerDown(const PointerEvent& event) override;

protected:
	void OnEnable() override;

private:
	static inline Ref<Node> shownBubble;

	Ref<Node> InforCurrent;

	COMPONENT(GoalDescription, Component, InforCurrent)
};
