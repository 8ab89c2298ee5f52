#include "game/results/screens/GoalDescription.h"

#include "engine/core/Node.h"

REGISTER(GoalDescription)

void GoalDescription::OnEnable() {
	InforCurrent->SetActive(false);
}

void GoalDescription::OnPointerDown(const PointerEvent&) {
	bool isShown = InforCurrent->IsActive();
	if (shownBubble) {
		shownBubble->SetActive(false);
	}
	InforCurrent->SetActive(!isShown);
	shownBubble = InforCurrent;
}
