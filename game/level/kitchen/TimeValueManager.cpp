#include "game/level/kitchen/TimeValueManager.h"

#include "engine/core/Time.h"
#include "game/level/GameplayManager.h"

using Gameplay::GameplayManager;

REGISTER(TimeValueManager)

std::unique_ptr<TimeValueEntity> TimeValueManager::CreateEntity() {
	if (!IsInstanced()) {
		GameplayManager::Instance()->node->Add<TimeValueManager>();
	}
	std::unique_ptr<TimeValueEntity> entity(new TimeValueEntity());
	entities.push_back(entity.get());
	return entity;
}

void TimeValueManager::OnUpdate() {
	if (!GameplayManager::IsRunning()) {
		return;
	}
	for (size_t i = 0; i < entities.size(); i++) { // callbacks may add more
		entities[i]->Update(Time::delta);
	}
}

// --- nothing calls these yet ---

void TimeValueManager::ClearAll() {
	entities.clear();
}

void TimeValueManager::InactiveAll() {
	for (TimeValueEntity* entity : entities) {
		entity->Inactive();
	}
}
