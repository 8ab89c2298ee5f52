/*
 * Finds a marked object by its name and tells its place in the world. Among equal names, the first
 * that Scenes::FindComponents lists wins.
 */
#include "game/ui/effects/GetWorldPos.h"

#include "engine/core/Node.h"
#include "engine/core/Scenes.h"

#include <algorithm>

REGISTER(GetWorldPos)

Vector3 GetWorldPos::GetPos() const {
	return node->GetPosition();
}

const GetWorldPos* GetWorldPos::Find(const std::string& name) {
	const std::vector<GetWorldPos*> marks = Scenes::FindComponents<GetWorldPos>();
	auto mark = std::ranges::find(marks, name, &GetWorldPos::ConfigureName);
	return mark == marks.end() ? nullptr : *mark;
}
