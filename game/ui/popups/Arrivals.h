#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"

#include <memory>
#include <string>
#include <vector>

// Holds back all that comes without a touch, such as a server's answer, a gift or the next day, until the player only looks at the
// map: he may be in a level or in another window when it comes.
//
//	Arrivals::Bring({map, [quest] { ShowResults(quest); }});
//
// An arrival waits only as long as the object that its Action is tied to. Tied to the MapController, it ends when the player leaves
// the map, and must come again with the next visit: so note in the player's progress first what would be lost. Without an Arrivals
// object, as in tests of a single screen, everything comes at once.
class Arrivals : public SingletonPersistent<Arrivals> {
public:
	// Runs an arrival at once when the player only looks at the map and no other one waits; else later, one after the other.
	static void Bring(Action<> arrival);
	// The same for an answer that a window waits for: at once, as long as the asker can be seen there, and nothing lies above.
	static void Answer(const Component* asker, Action<> arrival);
	// For a button of the map that asks the server first: what to call with the answer. Whoever has tapped several times meanwhile
	// gets only what he has asked for last.
	static Action<> Await(Action<> arrival);
	// For a step of the map's chain that asks the server first: what to call with the answer. It runs `show`, which must call the next
	// step at its end. When the answer takes too long, the next step comes without it, and `show` gets an empty one later. Keep what
	// the answer says: the player may have left this map by then.
	static Action<> AwaitBriefly(Action<Action<>> show, Action<> next);
	// Takes the spinner away when the answer is there. False when it had gone before: then nobody waits for the answer any more.
	static bool EndWait(const std::string& spinner = "");
	// Whether the player only looks at the map, so that something may come.
	static bool IsOpen();
	// For whoever shows something on the map that nothing may interrupt, such as a key that flies to its gate: nothing comes as long as
	// anybody keeps what this gives. Keep it in a member, or in the routine that shows it: then it ends with that object.
	[[nodiscard]] static std::shared_ptr<void> Hold();
	static bool IsHeld() { return !hold.expired(); }
	// Drops all that waits. For when all popups are closed at once.
	static void Clear();

	// Popups and gift boxes call this when they open. One that opens without a touch and interrupts the player is an error in the log:
	// it should have come through Bring.
	static void NoteOpened(const std::string& name);
	// The player has asked for what opens in this frame, though he hasn't touched anything. Scripts do that.
	static void Expect();

	// --- connected by start-up ---
	static inline bool (*isMapIdle)() = nullptr;
	// The map can be seen, and nothing lies above it.
	static inline bool (*isMapBare)() = nullptr;
	// What the popup would interrupt, such as "a lesson" that it doesn't belong to. Empty when there is nothing like that.
	static inline std::string (*findInterrupted)(const std::string& popup) = nullptr;

protected:
	void OnUpdate() override;

private:
	void WarnOfStandstill();

	std::vector<Action<>> waiting;
	double bareSince = -1; // since when something has waited above a bare map; below 0: nothing does
	static inline std::weak_ptr<void> hold; // all holders share one
	static inline int expectedIn = -1; // the frame
	static inline int asked = 0;       // the number of the last answer that was awaited

	COMPONENT(Arrivals, SingletonPersistent<Arrivals>)
};
