#include "engine/device/App.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/tools/VariablesMan.h"
#include "tests/support/TestFolder.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

using QuillBarrow::ReferenceVariable;
using QuillBarrow::VariablesMan;

// The file is read once in a run, so this is one test.
TEST(Variables, ComeFromTheFileAndGoBackFromTheForm) {
	App::ConnectAssets();
	TestFolder folder;
	Files::SetData(folder / "data");
	Files::MakeFolder(folder / "data/RuntimeData");
	Files::Write(VariablesMan::GetFilepath(), R"([{"_Key": "speed", "_Value": 1.5}, {"_Key": "", "_Value": 1}, {"_Key": "height", "_Value": 9}])");

	ReferenceVariable speed(4);
	EXPECT_THROW(speed.GetFloat(), Error);
	EXPECT_THROW(speed.Set(1), Error);
	EXPECT_EQ(speed.GetFloat_Force(), 4);
	speed.Init("speed");
	EXPECT_EQ(speed.GetFloat(), 1.5f);
	EXPECT_EQ(speed.GetInt(), 1);

	TestScreen screen;
	EXPECT_THROW(VariablesMan::Show(), Error); // nobody has asked for the height
	ReferenceVariable height;
	height.Init("height");
	ReferenceVariable width(7.9f);
	width.Init("width");
	EXPECT_EQ(width.GetInt(), 7);

	VariablesMan::Show();
	Node* form = Scenes::Find("variables canvas");
	ASSERT_NE(form, nullptr);
	const std::vector<Node*>& rows = form->Find("variables")->GetChildren();
	EXPECT_EQ(rows[3]->Get<CanvasGroup>()->GetAlpha(), 0);
	EXPECT_FALSE(rows[3]->Get<CanvasGroup>()->IsInteractable());
	rows[1]->Find("InputField")->Get<InputField>()->SetText("abc");
	rows[2]->Find("InputField")->Get<InputField>()->SetText("2.25");
	form->Find("buttons/save")->Get<Button>()->Click();
	EXPECT_FALSE(form->IsActive());
	EXPECT_EQ(height.GetFloat(), 9);
	EXPECT_EQ(width.GetFloat(), 2.25f);
	std::string text = Files::ReadText(VariablesMan::GetFilepath());
	EXPECT_EQ(Device::GetClipboard(), text);
	EXPECT_EQ(Json::Parse(text).ToText(), R"([{"_Key":"speed","_Value":1.5},{"_Key":"height","_Value":9.0},{"_Key":"width","_Value":2.25}])");
}
