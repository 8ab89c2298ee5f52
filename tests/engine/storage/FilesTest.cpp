#include "engine/storage/Files.h"

#include "engine/core/Log.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {
	class FilesTest : public testing::Test {
	protected:
		void SetUp() override {
			Files::MakeFolder(folder / "content/resources/Configs");
			Files::MakeFolder(folder / "content/assets/ui");
			Files::SetContent(folder / "content");
			Files::SetData(folder / "data");
		}
		void TearDown() override {
			Files::SetContent("");
			Files::SetData("");
		}

		TestFolder folder;
	};
}

TEST_F(FilesTest, PathsFromOutsideStayInside) {
	const std::string data = Files::Data();
	const std::string outside = folder / "outside";
	Files::MakeFolder(outside);
	Files::MakeFolder(data + "/real/deep");
	std::filesystem::create_symlink(outside, data + "/out");
	std::filesystem::create_symlink("real", data + "/in");
	std::filesystem::create_symlink(folder / "not there yet", data + "/nowhere");
	std::filesystem::create_symlink("../../../outside", data + "/real/deep/out");

	const std::pair<std::string, std::optional<std::string>> cases[] = {
		{"", data},
		{"./", data},
		{"a/./b//c/", data + "/a/b/c"},
		{"..a/b..", data + "/..a/b.."},
		{"in/x", data + "/in/x"},
		{"/etc/passwd", {}},
		{"..", {}},
		{"a/../../b", {}},
		{"a/..", {}},
		{"out", {}},
		{"out/x", {}},
		{"nowhere", {}},
		{"in/deep/out/x", {}},
		{std::string("a\0b", 3), {}},
	};
	for (const auto& [path, expected] : cases) {
		EXPECT_EQ(Files::Inside(data, path), expected) << path;
	}
}

TEST_F(FilesTest, FindsWhatCameWithTheGame) {
	const std::string resources = Files::Content() + "/resources/";
	Files::Write(resources + "Configs/countries.json", "\xEF\xBB\xBF{}");
	Files::Write(resources + "Configs/countries.png", "picture");
	Files::Write(resources + "v1.2.txt", "dotted");
	EXPECT_EQ(Files::ReadText(Files::Resource("Configs/countries")), "{}");
	EXPECT_EQ(Files::ReadText(Files::Resource("Configs/countries", Files::Kind::Picture)), "picture");
	EXPECT_EQ(Files::ReadText(Files::Resource("v1.2")), "dotted");
	EXPECT_EQ(Files::Resource("Configs/none"), "");
	EXPECT_EQ(Files::Resource("Configs"), "");
	EXPECT_EQ(Files::Resource("../resources/v1.2"), "");

	Files::Write(Files::Content() + "/assets/ui.bundle", "{\"dir\":\"ui\"}");
	const std::string package = "jar:file:///data/app/game.apk!/assets/";
	EXPECT_TRUE(Files::Exists(package + "ui.bundle"));
	EXPECT_EQ(Files::Size(package + "ui.bundle"), 12);
	EXPECT_EQ(Files::ReadText(package + "ui.bundle"), "{\"dir\":\"ui\"}");
	EXPECT_FALSE(Files::Exists(package + "Android/ui.bundle"));
	EXPECT_FALSE(Files::Exists(package + "../resources/v1.2.txt"));
	EXPECT_THROW(Files::Write(package + "new", "x"), Error);
}

TEST_F(FilesTest, WritesWholeFilesOrNothing) {
	const std::string path = Files::Data() + "/file";
	Files::Write(path, "old");
	Files::Write(path, std::string("new\0", 4));
	EXPECT_EQ(Files::ReadBytes(path), std::string("new\0", 4));
	EXPECT_THROW(Files::Write(Files::Data() + "/missing/file", "x"), Error);
	Files::MakeFolder(Files::Data() + "/folder/sub");
	EXPECT_THROW(Files::Write(Files::Data() + "/folder", "x"), Error);
	EXPECT_EQ(Files::ListFiles(Files::Data()), std::vector<std::string>{"file"}) << "no half-written file stays behind";
	EXPECT_EQ(Files::ListFolders(Files::Data()), std::vector<std::string>{"folder"});
}

TEST_F(FilesTest, CopiesMovesAndDeletes) {
	const std::string from = Files::Data() + "/a";
	const std::string to = Files::Data() + "/a/a"; // below the source, and named like it
	Files::MakeFolder(from + "/empty");
	Files::MakeFolder(from + "/x/a");
	Files::Write(from + "/x/a/1", "one");
	Files::Write(from + "/2", "two");
	Files::CopyFolder(from, to);
	EXPECT_EQ(Files::ListAllFiles(to), (std::vector<std::string>{"2", "x/a/1"}));
	EXPECT_TRUE(Files::FolderExists(to + "/empty"));

	EXPECT_THROW(Files::Copy(from + "/2", to + "/x/a/1"), Error);
	Files::Copy(from + "/2", to + "/x/a/1", true);
	EXPECT_EQ(Files::ReadText(to + "/x/a/1"), "two");
	Files::Move(to, Files::Data() + "/b");
	EXPECT_FALSE(Files::FolderExists(to));

	EXPECT_THROW(Files::DeleteFolder(from, false), Error);
	Files::DeleteFolder(from + "/2");
	EXPECT_TRUE(Files::Exists(from + "/2")) << "it is no folder";
	Files::DeleteFolder(from);
	Files::DeleteFolder(from);
	Files::Delete(from + "/2");
	EXPECT_FALSE(Files::FolderExists(from));
	try {
		Files::ReadBytes(from);
		FAIL();
	} catch (const Error& error) {
		EXPECT_EQ(std::string(error.what()), "Can't read " + from + ": it does not exist");
	}
}
