#include "engine/ui/InputField.h"
#include "engine/ui/Keys.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

namespace {
	class InputFieldTest : public testing::Test {
	protected:
		InputFieldTest() {
			field = screen.Make(R"(field size=300,80 +Image +InputField
	placeholder anchor=full +Text text="Your name"
	label anchor=full +Text align=left
		caret anchor=full +Caret
)")->Get<InputField>();
			field->onChanged.Add(Action<const std::string&>([this](const std::string& text) { told += "changed " + text + "\n"; }));
			field->onSubmit.Add(Action<const std::string&>([this](const std::string& text) { told += "submit " + text + "\n"; }));
			field->onEndEdit.Add(Action<const std::string&>([this](const std::string& text) { told += "end " + text + "\n"; }));
		}
		void Press(Key key) {
			Keys::Send(key, true);
			Keys::Send(key, false);
			Keys::Step();
		}
		void Write(const std::string& text) {
			Keys::SendText(text);
			Keys::Step();
		}
		std::string GetShown() { return field->node->Find("label")->Get<Text>()->GetText(); }

		std::string told; // to the end: fields tell it too
		TestScreen screen;
		InputField* field;
	};
}

TEST_F(InputFieldTest, TellsWhatHappens) {
	int keys = 0;
	Action<Key> count([&](Key) { keys++; });
	Keys::onDown.Add(count);
	Write("lost");
	screen.Tap({0, 0});
	ASSERT_EQ(InputField::GetFocused(), field);
	Write("Ada");
	Press(Key::Return);
	EXPECT_FALSE(field->IsFocused());
	EXPECT_EQ(told, "changed Ada\nsubmit Ada\nend Ada\n");
	EXPECT_EQ(keys, 0);

	// A tap elsewhere ends it, before what is tapped hears of it.
	told = "";
	screen.Make("button at=400,0 size=100,100 +Image +Button\n")->Get<Button>()->onClick.Add(Action<>([&] { told += "click\n"; }));
	field->Focus();
	screen.Tap({0, 0});
	EXPECT_TRUE(field->IsFocused());
	screen.Tap({400, 0});
	EXPECT_EQ(told, "end Ada\nclick\n");
	field->Focus();
	field->node->SetActive(false);
	EXPECT_EQ(InputField::GetFocused(), nullptr);
	Press(Key::Return);
	EXPECT_EQ(keys, 1);
	Keys::onDown.Remove(count);
}

TEST_F(InputFieldTest, EditsWholeLetters) {
	field->Focus();
	Write("na\u00efve \U0001F600");
	Press(Key::Backspace);
	Press(Key::Backspace);
	Press(Key::Left);
	Press(Key::Left);
	Press(Key::Backspace);
	EXPECT_EQ(field->GetText(), "nave");
	Press(Key::Delete);
	Press(Key::Home);
	Write("k");
	EXPECT_EQ(field->GetText(), "knae");
	field->SelectAll();
	Write("new");
	EXPECT_EQ(field->GetText(), "new");
	EXPECT_EQ(GetShown(), "new");
	EXPECT_FALSE(field->node->Find("placeholder")->Get<Text>()->IsEnabled());
	field->SetText("");
	EXPECT_TRUE(field->node->Find("placeholder")->Get<Text>()->IsEnabled());
}

TEST_F(InputFieldTest, KeepsToItsLimit) {
	field->SetCharacterLimit(5);
	field->Focus();
	Write("abc\U0001F600def"); // the face counts as two
	EXPECT_EQ(field->GetText(), "abc\U0001F600");
	Write("x");
	EXPECT_EQ(told, "changed abc\U0001F600\n");
	field->SetText("abcd\U0001F600");
	EXPECT_EQ(field->GetText(), "abcd");
}

TEST_F(InputFieldTest, AListenerMayCorrectTheText) {
	field->onChanged.Add(Action<const std::string&>([this](const std::string& text) {
		std::string letters = text;
		std::erase(letters, '!');
		field->SetText(letters);
	}));
	field->Focus();
	Write("Hey");
	Press(Key::Home);
	Write("O!");
	Write("h");
	EXPECT_EQ(field->GetText(), "OhHey");
}

// Chats are typed into the device's own keyboard.
TEST_F(InputFieldTest, WorksWhileItIsShrunkToNothing) {
	field->node->SetLocalScale(0);
	field->Focus();
	Write("hello");
	screen.Step();
	Press(Key::Return);
	EXPECT_EQ(told, "changed hello\nsubmit hello\nend hello\n");
}

TEST_F(InputFieldTest, ShowsTheLettersAroundTheCaret) {
	std::string text = "The quick brown fox jumps over the lazy dog";
	field->SetText(text);
	EXPECT_TRUE(text.starts_with(GetShown()));
	EXPECT_LT(GetShown().size(), text.size());
	field->Focus();
	EXPECT_TRUE(text.ends_with(GetShown()));
	EXPECT_LE(field->node->Find("label")->Get<Text>()->GetPreferredWidth(), 301);
	Press(Key::Home);
	EXPECT_TRUE(text.starts_with(GetShown()));
}

TEST_F(InputFieldTest, TagsAreLettersLikeAllOthers) {
	Text* label = field->node->Find("label")->Get<Text>();
	for (const char* typed : {"<b></b>", "<size=5>"}) {
		field->SetText(typed);
		EXPECT_EQ(GetShown(), typed);
		EXPECT_GT(label->GetPreferredWidth(), 60) << typed;
	}
}

TEST(InputKindTest, TakesOnlyWhatFits) {
	const std::tuple<const char*, const char*, const char*> cases[] = {
		{"any", "a 1\n-", "a 1-"}, {"number", "a12 3-", "123"}, {"name", "Zo\u00eb 2 O'Neil", "Zo\u00eb  O'Neil"}, {"email", "a @b.c", "a@b.c"}};
	for (const auto& [kind, typed, expected] : cases) {
		TestScreen screen;
		auto* field = screen.Make(std::string("field size=300,80 +Image +InputField kind=") + kind + "\n")->Get<InputField>();
		field->Focus();
		field->Type(typed);
		EXPECT_EQ(field->GetText(), expected) << kind;
	}
}
