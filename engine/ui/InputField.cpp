#include "engine/ui/InputField.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/drawing/Painter.h"
#include "engine/ui/DevDraw.h"
#include "engine/ui/Keys.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UICamera.h"
#include "engine/values/Strings.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

REGISTER(Caret)
REGISTER(InputField)

namespace {
	const float caretWidth = 4;
	const float caretHeight = 1.2f; // of the font's size
	const float markAlpha = 0.3f;
	const double blinkTime = 0.53;
	const std::string secretLetter = "\u2022";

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

	// The beginning of the text, with as many characters as the limit allows.
	std::string Cut(const std::string& text, int limit) {
		size_t end = text.size();
		while (end > 0 && Strings::Length(std::string_view(text).substr(0, end)) > limit) {
			end = Before(text, end);
		}
		return text.substr(0, end);
	}
}

void Caret::Build(Mesh& mesh) {
	mesh.Use(nullptr);
	for (const Rect& rect : rects) {
		Vector2 corner = node->GetRect().Min() + rect.Min();
		mesh.AddQuad({corner.x, corner.y, rect.width, rect.height});
	}
}

// --- focus ---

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

void InputField::Focus() {
	if (!IsFocused()) {
		Begin(text.size());
	}
}

void InputField::Begin(size_t at) {
	if (!CanInteract()) {
		return;
	}
	place = anchor = at;
	if (IsFocused()) {
		Show();
		return;
	}
	if (focused) {
		focused->EndEdit();
	}
	focused = this;
	Pointer::onDown.Add(this, &InputField::OnTouch);
	DevDraw::onDraw.Add(this, &InputField::ShowOnKeyboard);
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
	Pointer::onDown.Remove(this, &InputField::OnTouch);
	DevDraw::onDraw.Remove(this, &InputField::ShowOnKeyboard);
	if (Painter::GetWindow()) {
		SDL_StopTextInput();
	}
	Show();
	onEndEdit.Raise(std::string(text));
}

void InputField::OnTouch(const PointerEvent& event) {
	if (!event.target || (event.target != node && !event.target->IsBelow(node))) {
		EndEdit();
	}
}

void InputField::OnPointerClick(const PointerEvent& event) {
	Begin(label ? ToText(FindPlace(UICamera::ToLocal(label->node, event.position) - label->node->GetRect().Min())) : text.size());
}

void InputField::OnUpdate() {
	if (!IsFocused()) {
		return;
	}
	if (!CanInteract()) {
		EndEdit();
	} else if (caret) {
		bool isShown = place != anchor || std::fmod(Time::real - changeTime, 2 * blinkTime) < blinkTime;
		caret->SetEnabled(isShown);
	}
}

// Shows the text of a field that can't be seen at the lower edge of the screen, where a phone's keyboard has its own line for it.
void InputField::ShowOnKeyboard() {
	if (std::abs(node->GetWorld().Determinant()) > 1e-6f || SDL_HasScreenKeyboardSupport()) {
		return;
	}
	Vector2 screen = UICamera::GetScreenSize();
	float unit = UICamera::GetPixelsPerUnit();
	DevDraw::Style style;
	style.size = 40 * unit;
	style.background = {0.29f, 0.16f, 0.16f, 0.95f};
	DevDraw::Box({0, screen.y - 96 * unit, screen.x, 96 * unit}, shown + "|", style);
}

// --- typing ---

void InputField::SetText(const std::string& newText) {
	std::string fitting = characterLimit > 0 ? Cut(newText, characterLimit) : newText;
	if (fitting == text) {
		return;
	}
	// When a listener corrects what is being typed, the caret stays before the same letters.
	std::string rest = text.substr(place);
	text = fitting;
	place = text.ends_with(rest) ? text.size() - rest.size() : text.size();
	anchor = place;
	Show();
	onChanged.Raise(fitting);
}

void InputField::SelectAll() {
	anchor = 0;
	place = text.size();
	Show();
}

std::string InputField::Filter(const std::string& typed) const {
	std::u32string kept;
	for (char32_t letter : Strings::ToUtf32(typed)) {
		bool isWanted = letter >= ' ' && letter != 127;
		switch (kind) {
			case InputKind::Number: isWanted = letter >= '0' && letter <= '9'; break;
			case InputKind::Name: isWanted = Strings::IsLetter(letter) || letter == ' ' || letter == '\'' || letter == U'\u2019' || letter == '-'; break;
			case InputKind::Email: isWanted = isWanted && !Strings::IsWhiteSpace(letter); break;
			case InputKind::Any:
			case InputKind::Password: break;
		}
		if (letter == '\n' ? multiLine : isWanted) {
			kept += letter;
		}
	}
	return Strings::ToUtf8(kept);
}

// Puts the letters in the place of the selected ones.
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
	if (key == Key::Return && multiLine) {
		Replace("\n");
	} else if (key == Key::Return) {
		onSubmit.Raise(std::string(text));
		EndEdit();
	} else if (key == Key::Escape) {
		EndEdit();
	} else if (key == Key::Backspace || key == Key::Delete) {
		if (place == anchor) {
			anchor = key == Key::Backspace ? Before(text, place) : After(text, place);
		}
		Replace("");
	} else if (isControlHeld && key == Key('a')) {
		SelectAll();
	} else if (isControlHeld && key == Key('v')) {
		Type(Device::GetClipboard());
	} else if (isControlHeld && (key == Key('c') || key == Key('x')) && place != anchor && kind != InputKind::Password) {
		size_t from = std::min(place, anchor);
		Device::SetClipboard(text.substr(from, std::max(place, anchor) - from));
		if (key == Key('x')) {
			Replace("");
		}
	} else {
		PressArrow(key);
	}
}

void InputField::PressArrow(Key key) {
	bool hasSelection = place != anchor;
	switch (key) {
		case Key::Left: place = hasSelection ? std::min(place, anchor) : Before(text, place); break;
		case Key::Right: place = hasSelection ? std::max(place, anchor) : After(text, place); break;
		case Key::Home: place = 0; break;
		case Key::End: place = text.size(); break;
		case Key::Up:
		case Key::Down:
			if (label && multiLine && !lines.empty()) {
				Rect line = GetLineRect(GetCaretLine());
				float x = line.x + GetWidth(lines[GetCaretLine()].from, ToShown(place));
				place = ToText(FindPlace({x, line.Center().y + (key == Key::Up ? 1 : -1) * GetLineDistance()}));
			}
			break;
		default: return;
	}
	anchor = place;
	Show();
}

// --- showing ---

size_t InputField::ToShown(size_t at) const {
	return kind != InputKind::Password ? at : Strings::ToUtf32(text.substr(0, at)).size() * secretLetter.size();
}

size_t InputField::ToText(size_t at) const {
	return kind != InputKind::Password ? at : Strings::ToUtf8(Strings::ToUtf32(text).substr(0, at / secretLetter.size())).size();
}

float InputField::GetWidth(size_t from, size_t to) const {
	return to > from ? label->GetSizeOf(shown.substr(from, to - from)).x : 0;
}

float InputField::GetLineDistance() const {
	return label->GetSizeOf("A\nA").y - label->GetSizeOf("A").y;
}

// The end of the letters that fit into the width, from a place up to `last`.
size_t InputField::FindEnd(size_t from, size_t last, float width) const {
	std::vector<size_t> ends;
	for (size_t end = from; end < last;) {
		end = After(shown, end);
		ends.push_back(end);
	}
	auto tooFar = std::partition_point(ends.begin(), ends.end(), [&](size_t end) { return GetWidth(from, end) <= width; });
	return tooFar == ends.begin() ? from : *(tooFar - 1);
}

void InputField::FindLines() {
	Vector2 room = label->node->GetSize();
	lines.clear();
	if (room.x <= 0) {
		lines.push_back({0, shown.size()});
	} else if (multiLine) {
		WrapLines(room);
	} else {
		FindLine(room.x);
	}
}

// Finds the letters to show in a single line: those around the caret, when there is no room for all.
void InputField::FindLine(float width) {
	size_t at = IsFocused() ? ToShown(place) : 0;
	firstLetter = std::min(firstLetter, at);
	while (firstLetter < at && GetWidth(firstLetter, at) > width) {
		firstLetter = After(shown, firstLetter);
	}
	// What was deleted at the end makes room at the start.
	while (firstLetter > 0 && GetWidth(Before(shown, firstLetter), shown.size()) <= width) {
		firstLetter = Before(shown, firstLetter);
	}
	lines.push_back({firstLetter, FindEnd(firstLetter, shown.size(), width)});
}

// Breaks the text between words. When there is no room for all lines, those around the caret are shown.
void InputField::WrapLines(Vector2 room) {
	for (size_t from = 0; from <= shown.size();) {
		size_t last = std::min(shown.find('\n', from), shown.size());
		size_t to = FindEnd(from, last, room.x);
		if (to == last) {
			lines.push_back({from, to});
			from = last + 1;
			continue;
		}
		size_t blank = shown.rfind(' ', to);
		to = blank != std::string::npos && blank >= from ? blank + 1 : std::max(to, After(shown, from));
		lines.push_back({from, to});
		from = to;
	}
	size_t count = std::max(1, int((room.y - label->GetSizeOf("A").y) / std::max(GetLineDistance(), 1.f)) + 1);
	size_t caretLine = GetCaretLine();
	firstLine = !IsFocused() ? 0 : std::clamp(firstLine, caretLine + 1 - std::min(count, caretLine + 1), caretLine);
	firstLine = std::min(firstLine, lines.size() - std::min(count, lines.size()));
	lines.erase(lines.begin(), lines.begin() + firstLine);
	lines.resize(std::min(count, lines.size()));
}

void InputField::Show() {
	changeTime = Time::real;
	if (placeholder) {
		placeholder->SetEnabled(text.empty());
	}
	if (!label) {
		return;
	}
	shown = text;
	if (kind == InputKind::Password) {
		shown.clear();
		for (size_t i = Strings::ToUtf32(text).size(); i > 0; i--) {
			shown += secretLetter;
		}
	}
	label->SetRich(false);
	label->SetWrapping(false);
	label->SetBestFit(false);
	FindLines();
	std::string letters;
	for (const Line& line : lines) {
		letters += (&line == &lines[0] ? "" : "\n") + shown.substr(line.from, line.to - line.from);
	}
	label->SetText(letters);
	ShowCaret();
}

size_t InputField::GetCaretLine() const {
	size_t line = 0;
	while (line + 1 < lines.size() && lines[line + 1].from <= ToShown(place)) {
		line++;
	}
	return line;
}

Rect InputField::GetLineRect(size_t line) const {
	Vector2 room = label->node->GetSize();
	float distance = GetLineDistance();
	float height = label->GetSizeOf("A").y;
	float whole = height + distance * (lines.size() - 1);
	float top = room.y - (room.y - whole) * int(label->GetVerticalAlign()) / 2;
	float width = GetWidth(lines[line].from, lines[line].to);
	return {(room.x - width) * int(label->GetAlign()) / 2, top - distance * line - height, width, height};
}

size_t InputField::FindPlace(Vector2 point) const {
	size_t line = 0;
	while (line + 1 < lines.size() && point.y < GetLineRect(line).y) {
		line++;
	}
	float x = point.x - GetLineRect(line).x;
	size_t before = FindEnd(lines[line].from, lines[line].to, x);
	size_t after = std::min(After(shown, before), lines[line].to);
	return GetWidth(lines[line].from, after) - x < x - GetWidth(lines[line].from, before) ? after : before;
}

void InputField::ShowCaret() {
	if (!caret) {
		return;
	}
	caret->SetEnabled(IsFocused());
	if (!IsFocused() || lines.empty()) {
		return;
	}
	size_t from = ToShown(std::min(place, anchor));
	size_t to = ToShown(std::max(place, anchor));
	caret->SetAlpha(from == to ? 1 : markAlpha);
	std::vector<Rect> rects;
	for (size_t i = 0; i < lines.size(); i++) {
		const Line& line = lines[i];
		Rect rect = GetLineRect(i);
		float height = label->GetFontSize() * caretHeight;
		float y = rect.Center().y - height / 2;
		if (from == to && i == GetCaretLine()) {
			rects.push_back({rect.x + GetWidth(line.from, from) - caretWidth / 2, y, caretWidth, height});
		} else if (from < line.to && to > line.from) {
			float start = GetWidth(line.from, std::max(from, line.from));
			rects.push_back({rect.x + start, y, GetWidth(line.from, std::min(to, line.to)) - start, height});
		}
	}
	caret->SetRects(rects);
}
