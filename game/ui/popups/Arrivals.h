#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"

#include <string>
#include <vector>

// The door for all that comes by itself: a server's answer, a parcel, a gift, the next day. By then the player may be in a level, or
// in another window. It waits until he only looks at the map.
//
//	Arrivals::Bring({map, [quest] { ShowResults(quest); }});
//
// Its object decides how long it waits: what is tied to the MapController, taken when the question was asked, goes with that visit,
// and the next one's chain brings it anew. What would be lost like that is noted in the player's progress first. Without a door, as in
// tests of a single screen, everything comes at once.
class Arrivals : public SingletonPersistent<Arrivals> {
public:
	// At once when the map is free and nobody waits; else later, one after the other.
	static void Bring(Action<> arrival);
	// The same for an answer that a window waits for: at once, as long as the asker can be seen there, and nothing lies above.
	static void Answer(const Component* asker, Action<> arrival);
	// For a button of the map that asks the server first: what to call with the answer. Whoever has tapped several times meanwhile
	// gets only what he has asked for last.
	static Action<> Await(Action<> arrival);
	// For a step of the map's chain that asks the server first. show comes with the answer, and is given what it leads on to: the next
	// step, or nothing when that has followed by itself, since the answer took too long. Keep what the answer says: the player may have
	// left this map by then.
	static Action<> AwaitBriefly(Action<Action<>> show, Action<> next);
	// The answer is there: takes the spinner away. False when that has gone before, and nobody waits any more.
	static bool EndWait(const std::string& spinner = "");
	// The player only looks at the map.
	static bool IsOpen();
	// Nobody waits any more. For when all popups are closed at once.
	static void Clear();

	// Popups and gift boxes tell what opens. Whatever comes without a touch, and interrupts the player, is an error in the log:
	// somebody has gone round the door.
	static void NoteOpened(const std::string& name);
	// The player has asked for what opens in this frame, though he hasn't touched anything. Scripts do that.
	static void Expect();

	// --- connected by start-up ---
	static inline bool (*isMapIdle)() = nullptr;
	// The map can be seen, and nothing lies above it.
	static inline bool (*isMapBare)() = nullptr;
	// What the player is busy with, and that popup doesn't belong to: "a lesson". Empty when there is nothing like that.
	static inline std::string (*findInterrupted)(const std::string& popup) = nullptr;

protected:
	void OnUpdate() override;

private:
	void WarnOfStandstill();

	std::vector<Action<>> waiting;
	double bareSince = -1; // while somebody waits all the same; below 0: it isn't
	static inline int expectedIn = -1; // the frame
	static inline int asked = 0;       // so many answers have been awaited

	COMPONENT(Arrivals, SingletonPersistent<Arrivals>)
};
