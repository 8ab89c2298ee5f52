#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

class SkeletonView;

// The key that a won level has given, on its way to the gate.
class CollectKey : public Component {
public:
	// Flies there and goes.
	void StartEffect(Node* endPoint, Action<> onFinish);

protected:
	void OnStart() override;

private:
	Routine Fly(Ref<Node> endPoint, Action<> onFinish);

	Ref<SkeletonView> iconKey;

	COMPONENT(CollectKey, Component, iconKey)
};
