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
	struct WaitingKey {
		Key key;
		bool isDown;
		bool isControlHeld;
		std::string typed;
	};

	std::vector<WaitingKey> waitingKeys;
	std::set<Key> held;
	std::set<Key> down;
	std::set<Key> up;

	Key GetKey(const SDL_Keysym& key) {
		return key.sym == SDLK_AC_BACK ? Key::Escape : key.sym == SDLK_KP_ENTER ? Key::Return : Key(key.sym);
	}
}

void Keys::Send(Key key, bool isDown, bool isControlHeld) {
	waitingKeys.push_back({key, isDown, isControlHeld, ""});
}

void Keys::SendText(const std::string& typed) {
	waitingKeys.push_back({Key::None, true, false, typed});
}

void Keys::Step() {
	down.clear();
	up.clear();
	for (const WaitingKey& entry : std::exchange(waitingKeys, {})) {
		bool isOn = Pointer::IsOn();
		InputField* field = InputField::GetFocused();
		// The field that has the focus takes all that is typed; nobody else hears of it.
		if (entry.key == Key::None || (field && entry.isDown)) {
			if (field && isOn) {
				entry.key == Key::None ? field->Type(entry.typed) : field->Press(entry.key, entry.isControlHeld);
			}
			continue;
		}
		bool isHeld = held.count(entry.key) > 0;
		if (entry.isDown == isHeld) {
			continue; // repeated by the keyboard
		}
		if (entry.isDown) {
			held.insert(entry.key);
			down.insert(entry.key);
		} else {
			held.erase(entry.key);
			up.insert(entry.key);
		}
		if (isOn) {
			(entry.isDown ? onDown : onUp).Raise(entry.key);
		}
	}
}

bool Keys::Read(const SDL_Event& event) {
	if (event.type == SDL_TEXTINPUT) {
		SendText(event.text.text);
		return true;
	}
	if (event.type != SDL_KEYDOWN && event.type != SDL_KEYUP) {
		return false;
	}
	Send(GetKey(event.key.keysym), event.type == SDL_KEYDOWN, event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI));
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

bool Keys::IsAnyHeld() {
	return !held.empty() || Pointer::GetHeldCount() > 0;
}

std::string Keys::GetName(Key key) {
	return SDL_GetKeyName(int(key));
}
