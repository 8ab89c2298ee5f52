#pragma once

#include "engine/core/Members.h"
#include "engine/core/Ref.h"
#include "engine/core/ValueType.h"

#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

class Component;

// Copies one member of a component. A reference into the copied tree becomes one to the copy's own object.
// Of a record only the members that RECORD lists are copied: the listeners of an EventTrigger stay with the original.
template <class T>
void CopyMember(T& to, const T& from) {
	if constexpr (!HasMembers<T> || std::is_trivially_copyable_v<T>) {
		to = from;
	} else {
		std::vector<const void*> sources;
		T::Members(from, [&](const char*, const auto& member) { sources.push_back(&member); });
		size_t i = 0;
		T::Members(to, [&](const char*, auto& member) {
			CopyMember(member, *static_cast<const std::remove_reference_t<decltype(member)>*>(sources[i++]));
		});
	}
}
template <class T>
void CopyMember(Ref<T>& to, const Ref<T>& from) {
	T* object = from.Get();
	to = object && object->twin ? static_cast<T*>(object->twin) : object;
}
template <class T>
void CopyMember(std::vector<T>& to, const std::vector<T>& from) {
	if constexpr (std::is_same_v<T, bool>) {
		to = from;
	} else {
		to.resize(from.size());
		for (size_t i = 0; i < from.size(); i++) {
			CopyMember(to[i], from[i]);
		}
	}
}

// What the engine knows of a component class: its name, how to make one, and the members that templates set.
// Made by REGISTER; found by the class's name.
class ComponentType {
public:
	struct Member {
		std::string name;
		size_t offset; // from the Component
		const ValueType* type;
		void (*copy)(void* to, const void* from);
	};
	// An operation without parameters that templates may wire to a button or an animation.
	struct Operation {
		std::string name;
		void (*call)(Component* component);
	};
	struct Recipe {
		Component* (*create)(); // null for an abstract class
		void (*list)(std::vector<Member>& members, std::vector<Operation>& operations);
		bool hasUpdate;
		bool hasPhysicsStep;
		bool hasResize;
	};

	ComponentType(const std::type_info& type, const ComponentType* base, Recipe recipe);
	ComponentType(const ComponentType&) = delete;
	template <class Class>
	static ComponentType Make();

	const std::string name;      // "QuillBarrow.NetMan"
	const std::string shortName; // "NetMan"
	const ComponentType* const base;
	const Recipe recipe;

	bool Is(const ComponentType& other) const;
	// The members of its bases come first.
	const std::vector<Member>& GetMembers() const;
	const Member* FindMember(std::string_view name) const;
	const Operation* FindOperation(std::string_view name) const;

	// By full or short name; null when there is none.
	static const ComponentType* Find(std::string_view name);
	static std::vector<const ComponentType*> All();

private:
	void List() const;

	mutable bool isListed = false;
	mutable std::vector<Member> members;
	mutable std::vector<Operation> operations;
};

#define COMPONENT(Class, BaseClass, ...) \
public: \
	using Base = BaseClass; \
	static const ComponentType type; \
	const ComponentType& GetType() const override { return type; } \
	COMPONENT_MEMBERS(Class, __VA_ARGS__)

// For a base class that is a template and therefore has no type of its own: SingletonPersistent<T>.
#define COMPONENT_BASE(Class, BaseClass, ...) \
public: \
	using Base = BaseClass; \
	COMPONENT_MEMBERS(Class, __VA_ARGS__)

#define COMPONENT_MEMBERS(Class, ...) \
	template <class Self, class Visit> \
	static void Members(Self& self, Visit&& visit) { \
		Base::Members(self, visit); \
		MEMBERS_EACH(MEMBERS_VISIT, __VA_ARGS__) \
	} \
	static constexpr bool HasUpdate() { return !std::is_same_v<decltype(&Class::OnUpdate), void (Component::*)()>; } \
	static constexpr bool HasPhysicsStep() { return !std::is_same_v<decltype(&Class::OnPhysicsStep), void (Component::*)()>; } \
	static constexpr bool HasResize() { return !std::is_same_v<decltype(&Class::OnResize), void (Component::*)()>; } \
\
private:

// Operations without parameters that templates may wire by name. Stands after COMPONENT.
#define OPERATIONS(...) \
public: \
	template <class Self, class Visit> \
	static void Operations(Visit&& visit) { \
		Base::template Operations<Self>(visit); \
		MEMBERS_EACH(OPERATIONS_VISIT, __VA_ARGS__) \
	} \
\
private:
#define OPERATIONS_VISIT(operation) visit(#operation, [](Component* component) { static_cast<Self*>(component)->operation(); });

// Stands in the source file of every component class, also of an abstract one.
#define REGISTER(Class) const ComponentType Class::type = ComponentType::Make<Class>();

template <class Class>
ComponentType ComponentType::Make() {
	Recipe recipe{nullptr, nullptr, Class::HasUpdate(), Class::HasPhysicsStep(), Class::HasResize()};
	if constexpr (!std::is_abstract_v<Class>) {
		recipe.create = []() -> Component* { return new Class; };
		recipe.list = [](std::vector<Member>& members, std::vector<Operation>& operations) {
			Class sample;
			auto* start = reinterpret_cast<char*>(static_cast<Component*>(&sample));
			Class::Members(sample, [&](const char* name, auto& member) {
				using Type = std::remove_reference_t<decltype(member)>;
				members.push_back({name, size_t(reinterpret_cast<char*>(&member) - start), &TypeOf<Type>(), [](void* to, const void* from) {
					CopyMember(*static_cast<Type*>(to), *static_cast<const Type*>(from));
				}});
			});
			Class::template Operations<Class>([&](const char* name, void (*call)(Component*)) { operations.push_back({name, call}); });
		};
	}
	return ComponentType(typeid(Class), &Class::Base::type, recipe);
}
