#pragma once

#include "engine/core/EnumNames.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

enum class Key : int;

enum class InputKind { Any, Number, Name, Email, Password };
ENUM_NAMES(InputKind, "any", "number", "name", "email", "password")

// The line between two letters where the next one will stand, or the mark over selected ones. Lies over the field's label.
class Caret : public Graphic {
public:
	bool Contains(Vector2) const override { return false; }
	// Places from the node's lower left corner.
	void SetRects(const std::vector<Rect>& newRects) { Change(rects, newRects); }

protected:
	void Build(Mesh& mesh) override;

private:
	std::vector<Rect> rects;

	COMPONENT(Caret, Graphic)
};

// A line of text that the player types. Works also while it is scaled to nothing, when only the device's own keyboard shows.
//
//	inputName->onEndEdit.Add(this, &UIProfile::OnNameTyped);
//	inputName->Focus();
//
// Players type "<size=90>" too. Show their texts in labels with rich=false; within a longer text put them into EscapeTags
// (engine/drawing/RichText.h).
class InputField : public Control, public TakesClick {
public:
	Listeners<const std::string&> onChanged;
	Listeners<const std::string&> onSubmit;  // Return was pressed
	Listeners<const std::string&> onEndEdit; // the focus is gone, whatever the reason; after onSubmit

	const std::string& GetText() const { return text; }
	// Cut to the limit; raises onChanged when it differs.
	void SetText(const std::string& newText);
	void SetCharacterLimit(int count) { characterLimit = count; }

	// Opens the keyboard.
	void Focus();
	void EndEdit();
	bool IsFocused() const;
	void SelectAll();
	// The field that is being typed in; null when there is none.
	static InputField* GetFocused();

	// Takes letters and keys as from a keyboard. Used by Keys and by scripts.
	void Type(const std::string& typed);
	void Press(Key key, bool isControlHeld = false);

	void OnPointerClick(const PointerEvent& event) override;

protected:
	void OnCreate() override;
	void OnUpdate() override;
	void OnDisable() override;
	void OnResize() override { Show(); }

private:
	// A part of the shown letters that stands on one line.
	struct Line {
		size_t from;
		size_t to;
	};

	// Takes the focus, with the caret at that place.
	void Begin(size_t at);
	std::string Filter(const std::string& typed) const;
	void Replace(const std::string& typed);
	void PressArrow(Key key);
	void OnTouch(const PointerEvent& event);
	void ShowOnKeyboard();

	void Show();
	void FindLines();
	void FindLine(float width);
	void WrapLines(Vector2 room);
	void ShowCaret();
	size_t FindEnd(size_t from, size_t to, float width) const;
	float GetWidth(size_t from, size_t to) const;
	float GetLineDistance() const;
	// The edges of a line, from the label's lower left corner.
	Rect GetLineRect(size_t line) const;
	size_t GetCaretLine() const;
	size_t FindPlace(Vector2 point) const;
	// Turn a place in the text into one in the letters that are shown for it, and back.
	size_t ToShown(size_t place) const;
	size_t ToText(size_t place) const;

	std::string text;
	Ref<Text> label;       // shows the text
	Ref<Text> placeholder; // shown while there is none
	Ref<Caret> caret;
	InputKind kind = InputKind::Any;
	int characterLimit = 0; // 0: none
	bool multiLine = false;

	COMPONENT(InputField, Control, text, label, placeholder, caret, kind, characterLimit, multiLine)

	size_t place = 0;  // of the caret, in bytes
	size_t anchor = 0; // the other end of the selection
	std::string shown; // the text, or points in its place
	std::vector<Line> lines;
	// With which the shown part begins: a letter, or in a field of several lines a line.
	size_t firstLetter = 0;
	size_t firstLine = 0;
	double changeTime = 0;
};
