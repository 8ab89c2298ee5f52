#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/motion/Keyframes.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Moves its node and what is below it as a text file says, one state at a time: how the rows of a shop come and go.
//
//	row +Animator animations=ShopRow        # in a template
//	anim->SetTrigger("hide");
//
// It plays its first state from the start whenever it is switched on, and stops when it is switched off. The files lie in
// content/resources/Animations; Keyframes.h tells how they are written.
class Animator : public Component {
public:
	// Goes to the state of that name, from its start. Does nothing when there is none, or while it is switched off.
	void SetTrigger(std::string_view name);
	// The present state's name.
	std::string GetState() const { return state ? state->name : ""; }
	// False once a state that doesn't loop has come to its end, and while it is switched off.
	bool IsPlaying() const { return isPlaying; }
	void SetSpeed(float newSpeed) { speed = newSpeed; }
	// Gets the state's name when a state that doesn't loop has come to its end.
	Listeners<std::string> onFinished;

protected:
	void OnEnable() override;
	void OnUpdate() override;
	void OnDisable() override { isPlaying = false; }

private:
	void Play(const Keyframes::State& next);
	void Advance(double seconds);
	void Show() const;
	bool RunCalls(double from, double to);

	std::string animations; // the file's name
	std::string start;      // the state to begin with; empty means the first one
	float speed = 1;

	std::shared_ptr<const Keyframes> keyframes;
	const Keyframes::State* state = nullptr;
	std::vector<Ref<Node>> targets; // of its tracks
	double time = 0;
	bool isPlaying = false;
	int playCount = 0; // rises with every state that begins

	COMPONENT(Animator, Component, animations, start, speed)
};
