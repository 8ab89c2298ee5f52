#pragma once

#include "engine/values/Ease.h"
#include "engine/values/Vector.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What a file of content/resources/Animations holds: named states, each with tracks of keys and with calls.
//
//	# How a row of the shop comes and goes.
//	show
//		scale . 0=0.6 0.2=1.05 0.3=1        # the node itself, from 0.6 over 1.05 to its full size
//		alpha . 0=0 0.15=1                  # of its canvas group, or else of its graphic
//		position icon 0=-40,0 0.3=0,0 OutBack
//		active icon/glow 0=no 0.3=yes
//		call 0.3 OnShown                    # an operation of a component beside the animator
//		next idle
//	idle loop
//		rotation icon 0=0 0.5=8 1=0 InOutSine
//	hide
//		alpha . 0=1 0.2=0
//	turn loop together                      # all that play it turn in step; such a state has no calls
//		rotation . 0=0 60=-360
//
// A track names what changes, whose (a path below the animator's node), and its keys: seconds=value. An ease at its end
// shapes the way from key to key; without one it is even. "position" means the anchored position.
// A line that can't be read gives one log line and is left out.
class Keyframes {
public:
	enum class Kind { Position, Scale, Rotation, Size, Alpha, Active };
	struct Key {
		float time;
		Vector2 value;
	};
	struct Track {
		Kind kind;
		std::string path;
		std::vector<Key> keys;
		EaseFunction ease;

		Vector2 GetValue(double time) const;
	};
	struct Call {
		float time;
		std::string operation;
	};
	struct State {
		std::string name;
		std::vector<Track> tracks;
		std::vector<Call> calls; // in the order of their time
		std::string next;        // the state that follows; empty when it ends here
		bool isLooping = false;
		bool isTogether = false; // follows the game's clock, so that all that play it are in step
		float length = 0;
	};

	std::vector<State> states;
	// Null when there is none.
	const State* Find(std::string_view name) const;

	// The built-in file of that name, read at first use and kept. Null when there is none.
	static std::shared_ptr<const Keyframes> Get(const std::string& name);
	static std::shared_ptr<const Keyframes> Read(const std::string& text, const std::string& source);
};
