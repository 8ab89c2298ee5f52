#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

// Coins that hop from one figure to another, such as from the tips to the total.
class CoinStream : public Component {
public:
	// Each coin that arrives makes the target jump a little.
	void Send(Ref<Node> from, int count);
	// To another place. onArrived hears of each coin there, counted from 0.
	void Send(Ref<Node> from, Ref<Node> to, int count, float seconds, Action<int> onArrived);

private:
	void SendOne(Ref<Node> from, Ref<Node> to, int index, float seconds, const Action<int>& onArrived);

	Ref<Node> objCoin; // is copied
	Ref<Node> target;

	COMPONENT(CoinStream, Component, objCoin, target)
};
