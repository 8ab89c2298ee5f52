#pragma once

#include "engine/core/Component.h"

// Coins that hop from one figure to another, such as from the tips to the total.
class CoinStream : public Component {
public:
	// Each coin that arrives makes the target jump a little.
	void Send(Node* from, int count);

private:
	void SendOne(Node* from, int index);

	Ref<Node> objCoin; // is copied
	Ref<Node> target;

	COMPONENT(CoinStream, Component, objCoin, target)
};
