#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/foundation/Utilities.Files.h"
#include "game/foundation/toolkit/Utilities.Storage.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <sstream>

namespace Utilities = QuillBarrow::Utilities;

namespace {
	class UtilitiesFilesTest : public testing::Test {
	protected:
		void TearDown() override {
			Preferences::DeleteAll();
			Files::SetData("");
		}

		void Write(const std::string& name, const std::string& text) { Utilities::WriteAllText(folder / name, text, true); }
		std::string Read(const std::string& name) { return Utilities::ReadAllText(folder / name); }

		TestFolder folder;
		LogLines log;
	};

	struct Dish {
		int id = 0;
		std::vector<std::string> parts;
		RECORD(id, parts)
	};
	using Lines = std::vector<std::string>;
}

TEST_F(UtilitiesFilesTest, FoldersOfTheGame) {
	Files::SetData(folder);
	const std::string data = folder;
	EXPECT_EQ(Utilities::GetProjectPath(), data);
	EXPECT_EQ(Utilities::GetResourcesPath(true), data + "/Assets/Resources/");
	EXPECT_EQ(Utilities::GetDownloadedFolderPath(), data + "/RuntimeData/Downloaded");
	EXPECT_EQ(Utilities::GetDownloadedFolderPath(true), data + "/RuntimeData/Downloaded/");
	EXPECT_EQ(Utilities::GetRuntimeDataFolderPath_Resources(), "RuntimeData");
	EXPECT_EQ(Utilities::GetRuntimeTempFolderPath_Resources(true), "RuntimeData/Temp/");
	EXPECT_EQ(Utilities::GetRuntimeDataFolderPath_Resources_FullPathIO(), data + "/Assets/Resources/RuntimeData");
}

TEST_F(UtilitiesFilesTest, SharedFolderIsFoundAndRemembered) {
	Files::SetData(folder / "storage/Android/data/game");
	EXPECT_EQ(Utilities::GetExternalFolderPath(false, "../outside"), "");
	EXPECT_FALSE(Preferences::HasKey("external_folder_path"));

	EXPECT_EQ(Utilities::GetExternalFolderPath(false, "Levels"), folder / "storage/Levels");
	EXPECT_EQ(Utilities::GetExternalFolderPath(true, "Other"), folder / "storage/Levels/");
	EXPECT_TRUE(Utilities::IsEmptyFoder(folder / "storage/Levels"));

	// A file stands where the folder was.
	Utilities::DirectoryDeleteSafe(folder / "storage/Levels");
	Write("storage/Levels", "");
	EXPECT_EQ(Utilities::GetExternalFolderPath(false, "Other"), folder / "storage/Other");
	EXPECT_EQ(Preferences::GetString("external_folder_path"), folder / "storage/Other");
}

TEST_F(UtilitiesFilesTest, CopiesAndMoves) {
	Write("a/a/a.txt", "deep");
	Utilities::CheckAndCreateDirectory(folder / "a/empty");
	Utilities::CopyDirectory(folder / "a", folder / "b");
	EXPECT_EQ(Read("b/a/a.txt"), "deep");
	EXPECT_TRUE(Files::FolderExists(folder / "b/empty"));

	Write("menu.txt", "new");
	Write("c/menu.txt", "old");
	EXPECT_THROW(Utilities::CutFile(folder / "menu.txt", folder / "c", false, false), Error);
	EXPECT_EQ(Read("c/menu.txt"), "old");
	Utilities::CutFile(folder / "menu.txt", folder / "c", true, false);
	EXPECT_EQ(Read("c/menu.txt"), "new");
	EXPECT_FALSE(Utilities::FileExist(folder / "menu.txt"));

	// To where it is already: it must not be lost.
	Utilities::CutFile(folder / "c/menu.txt", folder / "c", true, false);
	EXPECT_EQ(Read("c/menu.txt"), "new");

	Utilities::FileDeleteSafe(folder / "c");
	Utilities::FileDeleteSafe(folder / "nothing");
	EXPECT_THROW(Utilities::DirectoryDeleteSafe(folder / "c", false), Error);
	Utilities::CheckAndCreateDirectory(folder / "p0");
	EXPECT_EQ(Utilities::GetFolderPathNotExist(folder / "p"), folder / "p1");
}

TEST_F(UtilitiesFilesTest, LinesAndTables) {
	EXPECT_EQ(Utilities::ReadCSV_FromText("h\na\n\nb"), Lines({"a", "b"}));
	EXPECT_EQ(Utilities::ReadCSV_FromText("h\r\na\n", false), Lines({"h\r", "a"}));
	Write("lines.csv", "\xEF\xBB\xBFh\r\n\r\na\rb\n");
	EXPECT_EQ(Utilities::ReadCSV(folder / "lines.csv"), Lines({"a", "b"}));
	EXPECT_EQ(Utilities::ReadExcelFormat("x\t\ty\n\t\nz"), Utilities::Table({{"x", "y"}, {"z"}}));
	EXPECT_TRUE(Utilities::ReadExcelFormat("").empty());
	EXPECT_EQ(log.Count(), 0u);

	EXPECT_TRUE(Utilities::ReadCSV_FromText("").empty());
	EXPECT_TRUE(Utilities::ReadCSV(folder / "none").empty());
	EXPECT_EQ(log.Count("(ReadCSVFromText) Text is null!"), 1u);
	EXPECT_EQ(log.Count("(ReadCSV) Not found find at: " + (folder / "none")), 1u);
	EXPECT_THROW(Utilities::ReadExcelFormat_FromFile(folder / "none"), Error);
	EXPECT_THROW(Utilities::ReadCSV_FromResources("../outside"), Error);
	EXPECT_FALSE(Utilities::ReadAllTextSafe(folder / "none"));
}

TEST_F(UtilitiesFilesTest, Bytes) {
	EXPECT_EQ(Utilities::BytesToFloats(std::string_view("\x3F\x80\0\0\xC0\x20\0\0\x01", 9)), std::vector<float>({1, -2.5f}));
	EXPECT_EQ(Utilities::BytesToString("caf\xC3\xA9 \xFF"), "caf\xC3\xA9 \xEF\xBF\xBD");
	std::istringstream stream = Utilities::GenerateStreamFromString(std::string(10000, 'x') + "\xFF");
	stream.get();
	EXPECT_EQ(Utilities::ReadAllBytes(stream), std::string(9999, 'x') + "\xFF");
}

TEST_F(UtilitiesFilesTest, BrokenJsonIsToldOnceAndGivesNothing) {
	Lines failures;
	Action<std::string> onError([&](const std::string& failure) { failures.push_back(failure); });
	EXPECT_FALSE(Utilities::SafeJsonDeserializeObject<Dish>(R"({"id": 3, "parts": ["bun", )", onError));
	EXPECT_FALSE(Utilities::SafeJsonDeserializeObject_FromFilepath<Dish>(folder / "none", onError));
	ASSERT_EQ(failures.size(), 2u);
	EXPECT_TRUE(failures[0].starts_with("JsonError: ")) << failures[0];
	EXPECT_EQ(failures[1], "File not found to deseri: " + (folder / "none"));
	EXPECT_EQ(log.Count(), 0u);

	Dish dish{7, {"old"}};
	Utilities::SafeJsonDeserializeObject(dish, "[]");
	EXPECT_EQ(dish.id, 0);
	EXPECT_EQ(log.Count(), 1u);

	Write("dish.json", R"({"ID": 3, "parts": ["bun"]})");
	auto read = Utilities::SafeJsonDeserializeObject_FromFilepath<Dish>(folder / "dish.json");
	ASSERT_TRUE(read);
	EXPECT_EQ(read->id, 3);
	EXPECT_EQ(read->parts, Lines({"bun"}));
}
