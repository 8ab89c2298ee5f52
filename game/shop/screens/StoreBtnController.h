#pragma once

#include "engine/core/Component.h"

class Node;

// The map's button to the shop. It tells when another booster is on sale.
class StoreBtnController : public Component {
public:
	void Refresh();

private:
	Ref<Node> redDot;
	Ref<Node> note;

	COMPONENT(StoreBtnController, Component, redDot, note)
};
