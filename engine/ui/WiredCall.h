#pragma once

#include "engine/core/Node.h"

// An operation that a template wires to an event: calls={target=@UIBuyHeart call=OnCloseClick}.
// The operation must be named by OPERATIONS in a component of the target. Without a target, the nearest component above that has it.
struct WiredCall {
	Ref<Node> target;
	std::string call;
	RECORD(target, call)

	// `from` is the object with the event.
	void Run(Node* from) const;
	static void RunAll(const std::vector<WiredCall>& calls, Node* from);
};
