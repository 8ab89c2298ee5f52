#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

#include <memory>
#include <string>

class Keyframes;

// Moves its node and what is below it as a text file says, one state at a time: how the rows of a shop come and go.
//
//	row +Animator animations=ShopRow        # in a template
//	anim->SetTrigger("hide");
//
// It plays its first state from the start whenever it is switched on, and stops when it is switched off. The files lie in
// content/resources/Animations; Keyframes.h tells how they are written.
class Animator : public Component {
public:
	// Goes to the state of that name, from its start. Does nothing when there is none.
	void SetTrigger(const std::string& state);
	const std::string& GetState() const { return state; }
	// False once a state that doesn't loop has come to its end, and while it is switched off.
	bool IsPlaying() const { return isPlaying; }
	void SetSpeed(float newSpeed) { speed = newSpeed; }
	// Told the state's name when one that doesn't loop has come to its end.
	Listeners<std::string> onFinished;

protected:
	void OnEnable() override;
	void OnUpdate() override;
	void OnDisable() override;

private:
	void Play(const std::string& name);
	void Show(double from, double to);

	std::string animations; // the file's name
	std::string start;      // the state to begin with; empty means the first one
	float speed = 1;
	bool isRealTime = false;

	std::shared_ptr<const Keyframes> keyframes;
	std::string state;
	double time = 0;
	bool isPlaying = false;

	COMPONENT(Animator, Component, animations, start, speed, isRealTime)
};
