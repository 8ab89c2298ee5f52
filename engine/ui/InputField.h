#pragma once

#include "engine/core/EnumNames.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

enum class Key : int;

enum class InputKind { Any, Number, Name, Email, Password };
ENUM_NAMES(InputKind, "any", "number", "name", "email", "password")

// A line of text that the player types. Works also while it is scaled to nothing, when only the device's own keyboard shows.
class InputField : public Control, public TakesClick {
public:
	Listeners<const std::string&> onChanged;
	Listeners<const std::string&> onSubmit;  // Return was pressed
	Listeners<const std::string&> onEndEdit; // the focus is gone, whatever the reason; after onSubmit

	const std::string& GetText() const { return text; }
	// Cut to the limit; raises onChanged when it differs.
	void SetText(const std::string& newText);
	int GetCharacterLimit() const { return characterLimit; }
	void SetCharacterLimit(int count) { characterLimit = count; }

	// Opens the keyboard.
	void Focus();
	void EndEdit();
	bool IsFocused() const;
	void SelectAll();
	// The field that is being typed in; null when there is none.
	static InputField* GetFocused();

	// What the keyboard does. Used by Keys and by scripts.
	void Type(const std::string& typed);
	void Press(Key key, bool isControlHeld);

	void OnPointerClick(const PointerEvent& event) override;

protected:
	void OnCreate() override;
	void OnUpdate() override;
	void OnDisable() override;

private:
	void Replace(const std::string& typed);
	void Show();
	std::string Filter(const std::string& typed) const;

	std::string text;
	Ref<Text> label;       // shows the text
	Ref<Text> placeholder; // shown while there is none
	Ref<Node> caret;
	InputKind kind = InputKind::Any;
	int characterLimit = 0; // 0: none
	bool multiLine = false;

	COMPONENT(InputField, Control, text, label, placeholder, caret, kind, characterLimit, multiLine)

	size_t place = 0;  // of the caret, in bytes
	size_t anchor = 0; // the other end of the selection
};
