#pragma once

#include "engine/core/Component.h"

class Button;

// The restaurant on a page of the map: its building and the pin above it open the list of its levels. Stands on the page's
// background.
class MapItem : public Component {
public:
	int Id = 0; // of the restaurant

protected:
	void OnEnable() override;
	void OnStart() override;
	void OnUpdate() override;
	void OnDisable() override;

private:
	void Refresh();
	void OnPointerClick();

	Ref<Button> building;
	Ref<Button> pin;
	Ref<Node> IconLock; // until it is unlocked
	Ref<Node> handObj;  // points at the furthest restaurant while the list of levels is closed
	bool isUnlock = false;
	bool isFurthest = false;

	COMPONENT(MapItem, Component, Id, building, pin, IconLock)
};
