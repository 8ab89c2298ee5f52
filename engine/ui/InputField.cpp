#include "engine/ui/InputField.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/drawing/Painter.h"
#include "engine/ui/Keys.h"
#include "engine/ui/UICamera.h"
#include "engine/values/Strings.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

REGISTER(InputField)

namespace {
	Ref<InputField> focused;

	bool IsInsideLetter(const std::string& text, size_t place) {
		return place < text.size() && (text[place] & 0xC0) == 0x80;
	}

	size_t Before(const std::string& text, size_t place) {
		do {
			place -= place > 0;
		} while (IsInsideLetter(text, place));
		return place;
	}

	size_t After(const std::string& text, size_t place) {
		do {
			place += place < text.size();
		} while (IsInsideLetter(text, place));
		return place;
	}

	// As many whole characters as the limit allows.
	std::string Cut(const std::string& text, int limit) {
		size_t end = text.size();
		while (end > 0 && Strings::Length(text.substr(0, end)) > limit) {
			end = Before(text, end);
		}
		return text.substr(0, end);
	}
}

InputField* InputField::GetFocused() {
	return focused;
}

bool InputField::IsFocused() const {
	return focused == this;
}

void InputField::OnCreate() {
	Show();
}

void InputField::OnDisable() {
	Control::OnDisable();
	EndEdit();
}

void InputField::SetText(const std::string& newText) {
	std::string fitting = characterLimit > 0 ? Cut(newText, characterLimit) : newText;
	if (fitting == text) {
		return;
	}
	text = fitting;
	place = anchor = text.size();
	Show();
	onChanged.Raise(fitting);
}

void InputField::Focus() {
	if (IsFocused() || !CanInteract()) {
		return;
	}
	if (focused) {
		focused->EndEdit();
	}
	focused = this;
	place = anchor = text.size();
	if (Painter::GetWindow()) {
		SDL_StartTextInput();
	}
	Show();
}

void InputField::EndEdit() {
	if (!IsFocused()) {
		return;
	}
	focused = nullptr;
	if (Painter::GetWindow()) {
		SDL_StopTextInput();
	}
	Show();
	onEndEdit.Raise(std::string(text));
}

void InputField::SelectAll() {
	anchor = 0;
	place = text.size();
	Show();
}

void InputField::OnPointerClick(const PointerEvent&) {
	Focus();
}

void InputField::OnUpdate() {
	if (IsFocused() && !CanInteract()) {
		EndEdit();
	}
}

std::string InputField::Filter(const std::string& typed) const {
	std::u32string kept;
	for (char32_t letter : Strings::ToUtf32(typed)) {
		bool isBlank = Strings::IsWhiteSpace(letter);
		bool isNameLetter = Strings::IsLetter(letter) || letter == ' ' || letter == '\'' || letter == '-' || letter == U'\u2019';
		bool isWanted = kind == InputKind::Number ? letter >= '0' && letter <= '9' : kind == InputKind::Name ? isNameLetter : kind == InputKind::Email ? !isBlank : true;
		if (letter == '\n' ? multiLine : isWanted && letter >= ' ' && letter != 127) {
			kept += letter;
		}
	}
	return Strings::ToUtf8(kept);
}

// Puts it in the place of what is selected.
void InputField::Replace(const std::string& typed) {
	size_t from = std::min(place, anchor);
	size_t to = std::max(place, anchor);
	std::string rest = text.substr(0, from) + text.substr(to);
	std::string fitting = characterLimit > 0 ? Cut(typed, characterLimit - Strings::Length(rest)) : typed;
	if (fitting.empty() && from == to) {
		return;
	}
	text = text.substr(0, from) + fitting + text.substr(to);
	place = anchor = from + fitting.size();
	Show();
	onChanged.Raise(std::string(text));
}

void InputField::Type(const std::string& typed) {
	std::string kept = Filter(typed);
	if (!kept.empty() || typed.empty()) {
		Replace(kept);
	}
}

void InputField::Press(Key key, bool isControlHeld) {
	if (key == Key::Return && !multiLine) {
		Ref<InputField> self = this;
		onSubmit.Raise(std::string(text));
		if (self) {
			EndEdit();
		}
	} else if (key == Key::Return) {
		Replace("\n");
	} else if (key == Key::Escape) {
		EndEdit();
	} else if (key == Key::Backspace || key == Key::Delete) {
		if (place == anchor) {
			anchor = key == Key::Backspace ? Before(text, place) : After(text, place);
		}
		Replace("");
	} else if (key == Key::Left || key == Key::Right || key == Key::Home || key == Key::End) {
		bool hasSelection = place != anchor;
		if (key == Key::Left) {
			place = hasSelection ? std::min(place, anchor) : Before(text, place);
		} else if (key == Key::Right) {
			place = hasSelection ? std::max(place, anchor) : After(text, place);
		} else {
			place = key == Key::Home ? 0 : text.size();
		}
		anchor = place;
		Show();
	} else if (isControlHeld && key == Key('a')) {
		SelectAll();
	} else if (isControlHeld && key == Key('v')) {
		Type(Device::GetClipboard());
	} else if (isControlHeld && (key == Key('c') || key == Key('x')) && place != anchor && kind != InputKind::Password) {
		Device::SetClipboard(text.substr(std::min(place, anchor), std::max(place, anchor) - std::min(place, anchor)));
		if (key == Key('x')) {
			Replace("");
		}
	}
}

void InputField::Show() {
	if (label) {
		label->SetRich(false);
		label->SetText(text);
	}
	if (placeholder) {
		placeholder->SetEnabled(text.empty());
	}
}
