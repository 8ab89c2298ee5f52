#include "engine/core/ComponentType.h"

#include "engine/core/Component.h"

#include <algorithm>

namespace {
	// Class names are known before main runs, in any order.
	std::vector<const ComponentType*>& AllTypes() {
		static std::vector<const ComponentType*> types;
		return types;
	}

	// "QuillBarrow.NetMan" from "QuillBarrow::NetMan".
	std::string WithDots(std::string_view name) {
		std::string result;
		for (char letter : name) {
			if (letter != ':') {
				result += letter;
			} else if (!result.ends_with('.')) {
				result += '.';
			}
		}
		return result;
	}
}

const ComponentType Component::type("Component", nullptr, {});

ComponentType::ComponentType(const char* name, const ComponentType* base, Recipe recipe)
	: name(WithDots(name)), shortName(this->name.substr(this->name.rfind('.') + 1)), base(base), recipe(recipe) {
	AllTypes().push_back(this);
}

bool ComponentType::Is(const ComponentType& other) const {
	for (const ComponentType* type = this; type; type = type->base) {
		if (type == &other) {
			return true;
		}
	}
	return false;
}

void ComponentType::List() const {
	if (!isListed && recipe.list) {
		recipe.list(members, operations);
	}
	isListed = true;
}

const std::vector<ComponentType::Member>& ComponentType::GetMembers() const {
	List();
	return members;
}

const ComponentType::Member* ComponentType::FindMember(std::string_view name) const {
	List();
	auto found = std::find_if(members.begin(), members.end(), [&](const Member& member) { return member.name == name; });
	return found == members.end() ? nullptr : &*found;
}

const ComponentType::Operation* ComponentType::FindOperation(std::string_view name) const {
	List();
	auto found = std::find_if(operations.begin(), operations.end(), [&](const Operation& operation) { return operation.name == name; });
	return found == operations.end() ? nullptr : &*found;
}

const ComponentType* ComponentType::Find(std::string_view name) {
	for (const ComponentType* type : AllTypes()) {
		if (type->name == name) {
			return type;
		}
	}
	// One that was registered inside its namespace only knows its short name.
	std::string_view shortName = name.substr(name.rfind('.') + 1);
	for (const ComponentType* type : AllTypes()) {
		if (type->shortName == shortName && (shortName == name || type->name == shortName)) {
			return type;
		}
	}
	return nullptr;
}

std::vector<const ComponentType*> ComponentType::All() {
	return AllTypes();
}
