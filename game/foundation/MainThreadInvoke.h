#pragma once

#include "engine/core/Component.h"

#include <functional>

// Brings work from other threads to the main thread, which alone may touch the game's objects. Callbacks of outside
// services use it:
//
//	MainThreadInvoke::Enqueue([] { SupportManager::Instance()->OnReady(); });
class MainThreadInvoke : public Component {
public:
	// The one that runs the actions; null when the scenes hold none. Main thread only.
	static MainThreadInvoke* Instance();
	// From any thread. The action runs in the next frame, after those that came before it.
	static void Enqueue(std::function<void()> action);

protected:
	void OnCreate() override;
	void OnUpdate() override;

	COMPONENT(MainThreadInvoke, Component)
};
