#include "game/data/EncryptUtils.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

class EncryptUtilsTest : public testing::Test {
protected:
	void SetUp() override {
		Files::MakeFolder(folder / "resources");
		Files::Write(folder / "resources/BuildSettings.json", R"({"text_password": "sunny diner", "text_salt": "AQIDBAUGBwg="})");
		Files::SetContent(folder);
	}
	void TearDown() override { Files::SetContent(""); }

	TestFolder folder;
};

TEST_F(EncryptUtilsTest, KeepsTheFormOfOldFiles) {
	const std::string text = "{\"id\": 1, \"é\": 2}";
	const std::string encrypted = "i02b+zn/AaIoXKemBwUl5K+1CzmdVTk6l7OzteWPpiE="; // made with another tool
	EXPECT_EQ(EncryptUtils::EncryptStringDefault(text), encrypted);
	EXPECT_EQ(EncryptUtils::DecryptStringEditor(encrypted), text);
	EXPECT_EQ(EncryptUtils::DecryptText(encrypted), text);
	EXPECT_EQ(EncryptUtils::DecryptText(encrypted, "sunny diner"), text);
	EXPECT_EQ(EncryptUtils::DecryptStringDefault(encrypted), encrypted);

	std::string one = EncryptUtils::EncryptStringRandom(text, "other");
	EXPECT_NE(one, EncryptUtils::EncryptStringRandom(text, "other"));
	EXPECT_EQ(EncryptUtils::DecryptStringRandom(one, "other"), text);
}

TEST_F(EncryptUtilsTest, RefusesWhatIsDamagedOrNotSet) {
	EXPECT_THROW(EncryptUtils::DecryptText("soup!", "sunny diner"), Error);
	EXPECT_THROW(EncryptUtils::DecryptText("i02b+zn/AaIoXKemBwUl5A==", "sunny diner"), Error);
	EXPECT_THROW(EncryptUtils::DecryptStringRandom(EncryptUtils::EncryptText("1", "a"), "a"), Error);
	Files::Delete(folder / "resources/BuildSettings.json");
	EXPECT_THROW(EncryptUtils::EncryptStringDefault("text"), Error);
	EXPECT_THROW(EncryptUtils::EncryptText("text", "password"), Error);
}
