#include "engine/core/ComponentType.h"

#include "engine/core/Component.h"

#include <boost/core/demangle.hpp>

#include <algorithm>

namespace {
	// Each REGISTER adds its class before main runs, in any order, so the list is made by whoever asks first.
	std::vector<const ComponentType*>& AllTypes() {
		static std::vector<const ComponentType*> types;
		return types;
	}

	// "QuillBarrow.NetMan".
	std::string GetFullName(const std::type_info& type) {
		std::string name = boost::core::demangle(type.name());
		const std::string_view hidden = "(anonymous namespace)::"; // of tests
		if (size_t start = name.find(hidden); start != std::string::npos) {
			name.erase(start, hidden.size());
		}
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

const ComponentType Component::type(typeid(Component), nullptr, {});

ComponentType::ComponentType(const std::type_info& type, const ComponentType* base, Recipe recipe)
	: name(GetFullName(type)), shortName(this->name.substr(this->name.rfind('.') + 1)), base(base), recipe(recipe) {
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
	for (const ComponentType* type : AllTypes()) {
		if (type->shortName == name) {
			return type;
		}
	}
	return nullptr;
}

std::vector<const ComponentType*> ComponentType::All() {
	return AllTypes();
}
