#pragma once

#include "engine/core/Component.h"

#include <functional>

// Brings work from other threads to the main thread, which alone may touch the game's objects. Callbacks of outside
// services use it:
//
//	MainThreadInvoke::Enqueue([] { SupportManager::Instance()->OnReady(); });
class MainThreadInvoke : public Component {
public:
	// Runs the action in the next frame, after those that were given earlier. May be called from any thread.
	static void Enqueue(std::function<void()> action);

protected:
	void OnCreate() override;
	void OnUpdate() override;

	COMPONENT(MainThreadInvoke, Component)

	// --- nothing calls these yet ---
public:
	// The component that runs the actions; null when no scene has it. Main thread only.
	static MainThreadInvoke* Instance();
};
