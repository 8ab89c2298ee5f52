#include "engine/ui/Keys.h"

#include "engine/ui/InputField.h"
#include "engine/ui/Pointer.h"

#include <SDL.h>

#include <algorithm>
#include <set>
#include <utility>

static_assert(int(Key::Right) == SDLK_RIGHT && int(Key::Up) == SDLK_UP && int(Key::Home) == SDLK_HOME && int(Key::End) == SDLK_END
	&& int(Key::LeftControl) == SDLK_LCTRL && int(Key::RightShift) == SDLK_RSHIFT && int(Key::Delete) == SDLK_DELETE);

Listeners<Key> Keys::onDown;
Listeners<Key> Keys::onUp;

namespace {
	std::vector<std::pair<Key, bool>> waiting;
	std::set<Key> held;
	std::set<Key> down;
	std::set<Key> up;
}

void Keys::Send(Key key, bool isDown) {
	waiting.emplace_back(key, isDown);
}

void Keys::Step() {
	down.clear();
	up.clear();
	for (auto [key, isDown] : std::exchange(waiting, {})) {
		bool isHeld = held.count(key) > 0;
		if (isDown == isHeld) {
			continue; // repeated by the keyboard
		}
		if (isDown) {
			held.insert(key);
			down.insert(key);
		} else {
			held.erase(key);
			up.insert(key);
		}
		if (EventSystem::GetCurrent()) {
			(isDown ? onDown : onUp).Raise(key);
		}
	}
}

bool Keys::Read(const SDL_Event& event) {
	InputField* field = InputField::GetFocused();
	if (event.type == SDL_TEXTINPUT) {
		if (field) {
			field->Type(event.text.text);
		}
		return true;
	}
	if (event.type != SDL_KEYDOWN && event.type != SDL_KEYUP) {
		return false;
	}
	Key key = event.key.keysym.sym == SDLK_AC_BACK ? Key::Escape : Key(event.key.keysym.sym);
	// What is typed into a field means nothing else.
	if (field && event.type == SDL_KEYDOWN) {
		field->Press(key, event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI));
		return true;
	}
	Send(key, event.type == SDL_KEYDOWN);
	return true;
}

bool Keys::IsDown(Key key) {
	return down.count(key) > 0;
}

bool Keys::IsHeld(Key key) {
	return held.count(key) > 0;
}

bool Keys::IsUp(Key key) {
	return up.count(key) > 0;
}

bool Keys::IsAnyDown() {
	return !down.empty() || Pointer::IsDown();
}

std::string Keys::GetName(Key key) {
	return SDL_GetKeyName(int(key));
}
