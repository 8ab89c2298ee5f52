#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

// Runs the steps of all components in the fixed order of a frame: physics steps, input, starts and updates, routines,
// tweens, drawing, end-of-frame routines, destruction, change of scene. The app calls Step for each frame; tests do too.
class Loop {
public:
	// One frame that took this many real seconds.
	static void Step(double seconds);

	// At each of these moments of a frame the loop calls one function of a higher room of the engine, which start-up connects.
	enum Moment { Input, Tweens, Draw, End, MomentCount };
	static void Connect(Moment moment, void (*step)());
	// A tree of nodes has just been held or let go.
	static Listeners<> onHeld;

	// The app tells all components that it goes to the background, comes back, gains or loses the focus, or ends.
	static void ReportPause(bool isPaused);
	// Whether the app is in the background.
	static bool IsAppPaused();
	static void ReportFocus(bool hasFocus);
	static void ReportQuit();

	// Ends the nodes and components that Destroy was called for.
	static void DestroyDoomed();

private:
	friend class Node;
	friend class Component;
	static void List(Component* component);
	static void Unlist(Component* component);
	static void Doom(Node* node);
	static void Doom(Component* component);
	static void Run(Moment moment);
	static void RunResizes();
	static void RunStartsAndUpdates();
	static void RunPhysics();
	template <class Function>
	static void ForEachOn(Function&& function);
};
