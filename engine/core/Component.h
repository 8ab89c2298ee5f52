#pragma once

#include "engine/core/ComponentType.h"
#include "engine/core/Log.h"
#include "engine/core/Routine.h"

#include <string>

class Node;

// The base of everything that gives a node a look or a behaviour: engine widgets, popups, managers, kitchen items.
// Derive, describe the members that templates set with COMPONENT, and register it in the source file:
//
//	class UIBuyHeart : public UIPopWindows {
//		Ref<Button> btnBuy;
//		COMPONENT(UIBuyHeart, UIPopWindows, btnBuy)
//	protected:
//		void OnStart() override;
//	};
//	REGISTER(UIBuyHeart)        // in UIBuyHeart.cpp
//
// Life: OnCreate (once, when its node is first active), OnEnable, OnStart (once, before the first update), OnUpdate in
// each frame, OnDisable, OnDestroy. An exception ends only the step that raised it.
class Component : public Object {
public:
	static const ComponentType type;
	virtual const ComponentType& GetType() const { return type; }
	template <class Self, class Visit>
	static void Members(Self& self, Visit&& visit) { visit("enabled", self.enabled); }
	template <class Self, class Visit>
	static void Operations(Visit&&) {}

	// The node that carries it; never empty while the component lives.
	Node* node = nullptr;

	bool IsEnabled() const { return enabled; }
	void SetEnabled(bool enabled);
	// Enabled on a node that is active with all its parents.
	bool IsOn() const { return isOn; }
	bool IsHeldInTree() const override;
	// Takes this component off its node at the frame's end; the node stays.
	void Destroy();

	// Runs the first step at once. See Routine.
	RoutineHandle StartRoutine(Routine routine);
	// The same for a lambda, whose captures live as long as the routine.
	RoutineHandle StartRoutine(std::function<Routine()> function);
	void StopAllRoutines();

	// Its class and place, for the log: "UIBuyHeart at UICanvas/UIBuyHeart".
	std::string Describe() const;

protected:
	virtual void OnCreate() {}
	virtual void OnEnable() {}
	virtual void OnStart() {}
	virtual void OnUpdate() {}
	virtual void OnPhysicsStep() {}
	virtual void OnDisable() {}
	virtual void OnDestroy() {}
	// The app goes to the background or comes back.
	virtual void OnAppPause(bool isPaused) {}
	// The app's window gains or loses the keyboard, as when a question of the system lies above it.
	virtual void OnAppFocus(bool hasFocus) {}
	virtual void OnAppQuit() {}
	// The size of the node's rectangle has changed.
	virtual void OnResize() {}

private:
	friend class Node;
	friend class Loop;

	bool enabled = true;
	bool isCreated = false;
	bool isOn = false;
	bool isStarted = false;
	bool isDoomed = false; // to be destroyed at the frame's end
	bool isListed = false; // known to the frame loop
};
