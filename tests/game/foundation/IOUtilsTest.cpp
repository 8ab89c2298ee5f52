#include "engine/storage/Files.h"
#include "engine/values/Clock.h"
#include "game/foundation/IOUtils.h"
#include "game/foundation/Md5Utils.h"
#include "game/foundation/toolkit/JsonHelper.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <filesystem>

TEST(IOUtils, CacheKeepsToItsFolder) {
	TestFolder folder;
	IOUtils::SaveCache(folder / "cache", "anna.png", "old");
	IOUtils::SaveCache(folder / "cache", "anna.png", std::string("n\0w", 3));
	EXPECT_EQ(IOUtils::LoadCache(folder / "cache/anna.png"), std::string("n\0w", 3));
	for (const char* name : {"../anna.png", "/etc/anna.png", "a/../../anna.png"}) {
		EXPECT_THROW(IOUtils::SaveCache(folder / "cache", name, "x"), Error) << name;
	}
	EXPECT_TRUE(Files::ListFiles(folder).empty());
	EXPECT_THROW(IOUtils::LoadCache(folder / "none"), Error);

	LogLines log;
	EXPECT_EQ(IOUtils::LoadSpriteFromCache(folder / "cache/anna.png"), nullptr);
	EXPECT_EQ(log.Count(), 1u);
	IOUtils::DeleteFolder(folder / "cache");
	IOUtils::DeleteFolder(folder / "cache");
	EXPECT_FALSE(Files::FolderExists(folder / "cache"));
}

TEST(IOUtils, ClearsWhatIsFourDaysOld) {
	TestFolder folder;
	auto age = [&](const std::string& name, int hours) {
		Files::Write(folder / name, "");
		std::filesystem::last_write_time(folder / name, std::filesystem::file_time_type::clock::now() - std::chrono::hours(hours));
	};
	Files::MakeFolder(folder / "below");
	age("young", 4 * 24 - 1);
	age("old", 4 * 24);
	age("below/old", 1000);
	LogLines log;
	IOUtils::ClearCacheFiles(folder);
	IOUtils::ClearCacheFiles(folder / "none");
	EXPECT_EQ(Files::ListAllFiles(folder), std::vector<std::string>({"below/old", "young"}));
	EXPECT_EQ(log.Count(), 0u);
}

TEST(JsonHelper, ListsTravelInAnObject) {
	EXPECT_EQ(JsonHelper::FixJson("[1]"), R"({"v":[1]})");
	EXPECT_EQ(JsonHelper::FixJson(R"({"v":[1]})"), R"({"v":[1]})");
	EXPECT_EQ(JsonHelper::FixJson(" {}"), R"({"v": {}})");
	std::vector<int> list = {3, 4};
	EXPECT_EQ(JsonHelper::ToListJson(list), R"({"v":[3,4]})");
	EXPECT_EQ(JsonHelper::FromListJson<int>("[3, 4]"), list);
	EXPECT_EQ(JsonHelper::FromArrayJson<int>(JsonHelper::ToArrayJson(list, true)), list);
	EXPECT_TRUE(JsonHelper::FromListJson<int>("[]").empty());
	EXPECT_THROW(JsonHelper::FromListJson<int>("[3"), JsonError);
}

TEST(Md5Utils, OnlyAsciiCounts) {
	EXPECT_EQ(Md5Utils::CreateMD5Hash("abc"), "900150983cd24fb0d6963f7d28e17f72");
	EXPECT_EQ(Md5Utils::CreateMD5Hash("caf\xC3\xA9"), Md5Utils::CreateMD5Hash("caf?"));
	EXPECT_EQ(Md5Utils::CreateMD5Hash("\xF0\x9F\x8D\x94"), Md5Utils::CreateMD5Hash("??"));
}
