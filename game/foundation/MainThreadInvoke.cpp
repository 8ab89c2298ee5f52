#include "game/foundation/MainThreadInvoke.h"

#include "engine/core/Scenes.h"

#include <deque>
#include <mutex>

REGISTER(MainThreadInvoke)

namespace {
	std::mutex lock; // of the queue
	std::deque<std::function<void()>> queue;

	// The next action; empty when there is none.
	std::function<void()> TakeAction() {
		std::lock_guard guard(lock);
		if (queue.empty()) {
			return nullptr;
		}
		auto action = std::move(queue.front());
		queue.pop_front();
		return action;
	}
}

void MainThreadInvoke::Enqueue(std::function<void()> action) {
	if (action) {
		std::lock_guard guard(lock);
		queue.push_back(std::move(action));
	}
}

void MainThreadInvoke::OnCreate() {
	node->SurviveSceneChange();
}

// Each action runs without the lock, so that it may call Enqueue.
void MainThreadInvoke::OnUpdate() {
	while (auto action = TakeAction()) {
		action();
	}
}

// --- nothing calls these yet ---

static Ref<MainThreadInvoke> instance;

MainThreadInvoke* MainThreadInvoke::Instance() {
	if (!instance) {
		instance = Scenes::FindComponent<MainThreadInvoke>();
	}
	return instance;
}
