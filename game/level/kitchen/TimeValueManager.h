#pragma once

#include "game/foundation/SingletonPersistent.h"
#include "game/level/kitchen/TimeValueEntity.h"

#include <memory>
#include <vector>

// The clock of the food gauges. It stands still while the level does.
class TimeValueManager : public SingletonPersistent<TimeValueManager> {
	COMPONENT(TimeValueManager, SingletonPersistent<TimeValueManager>)
public:
	// Makes the manager too when there is none. The entity leaves the list when it is deleted.
	static std::unique_ptr<TimeValueEntity> CreateEntity();

protected:
	void OnUpdate() override;

private:
	friend class TimeValueEntity;
	static inline std::vector<TimeValueEntity*> entities;

	// --- nothing calls these yet ---
public:
	// Forgets all entities: none of them moves again.
	static void ClearAll();
	// Stops all entities where they are.
	static void InactiveAll();
};
