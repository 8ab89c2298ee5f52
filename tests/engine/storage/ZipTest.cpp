/*
 * Checks that unpacking an archive into the data folder either brings the complete new content or
 * changes nothing. The fixture installs a small old state, MakeArchive builds the archives with
 * libzip, and Installed takes a snapshot of names and bytes to compare. Refused archives, a
 * process killed halfway and an extraction dropped in the background must each leave that
 * snapshot, or one whole version, behind.
 */
#include "engine/storage/Zip.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>
#include <zip.h>

#include <csignal>
#include <map>

namespace {
	using Contents = std::map<std::string, std::string>;

	class ZipTest : public testing::Test {
	protected:
		void SetUp() override {
			Files::SetData(folder / "data");
			Files::MakeFolder(target + "/4");
			Files::MakeFolder(target + "/5");
			Files::Write(target + "/4/level", "old");
			Files::Write(target + "/4/gone", "old");
			Files::Write(target + "/5/level", "five");
		}
		void TearDown() override { Files::SetData(""); }

		// The names of folders end with "/".
		std::string MakeArchive(const Contents& contents, mode_t mode = S_IFREG | 0644) {
			// Each call overwrites the same archive, so a test that needs an earlier one must read
			// its bytes first.
			std::string path = folder / "archive.zip";
			zip_t* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
			for (const auto& [name, bytes] : contents) {
				// The buffer isn't copied: libzip reads it in zip_close, so contents has to live
				// until then.
				zip_int64_t index = name.ends_with('/') ? zip_dir_add(archive, name.c_str(), 0)
					: zip_file_add(archive, name.c_str(), zip_source_buffer(archive, bytes.data(), bytes.size(), 0), 0);
				EXPECT_GE(index, 0);
				if (!name.ends_with('/')) {
					// Unix file modes sit in the upper 16 bits of the attributes. This is how an
					// entry can pose as a link or a device.
					zip_file_set_external_attributes(archive, zip_uint64_t(index), 0, ZIP_OPSYS_UNIX, zip_uint32_t(mode) << 16);
				}
			}
			EXPECT_EQ(zip_close(archive), 0);
			return path;
		}

		// Maps each file's path below the data folder to its bytes. Empty folders don't show up
		// here, so tests check them separately.
		Contents Installed() const {
			Contents contents;
			for (const std::string& name : Files::ListAllFiles(Files::Data())) {
				contents[name] = Files::ReadBytes(Files::Data() + "/" + name);
			}
			return contents;
		}

		TestFolder folder;
		std::string target = folder / "data/Restaurant";
	};
}

TEST_F(ZipTest, BringsNewContentAndKeepsTheRest) {
	std::string archive = MakeArchive({{"4/level", "new"}, {"4/deep/er", "1"}, {"4/empty/", ""}});
	Contents expected = {{"Restaurant/4/level", "new"}, {"Restaurant/4/deep/er", "1"}, {"Restaurant/4/gone", "old"}, {"Restaurant/5/level", "five"}};
	Zip::Extract(archive, target);
	EXPECT_EQ(Installed(), expected);
	EXPECT_TRUE(Files::FolderExists(target + "/4/empty"));
	EXPECT_EQ(Files::ListFolders(target), (std::vector<std::string>{"4", "5"})) << "nothing else stays behind";

	Files::Write(target + "/4/gone", "old");
	Zip::Extract(archive, target, {.clear = target + "/4"});
	expected.erase("Restaurant/4/gone");
	EXPECT_EQ(Installed(), expected);

	Files::MakeFolder(folder / "data/Other");
	Files::Write(folder / "data/Other/file", "x");
	// The folder to clear may lie outside the target: Other/file has to be gone, while what is
	// installed stays the same.
	Zip::Extract(archive, target, {.clear = folder / "data/Other"});
	EXPECT_EQ(Installed(), expected);

	Zip::Extract(archive, target, {.clear = target});
	expected.erase("Restaurant/5/level");
	EXPECT_EQ(Installed(), expected);

	Zip::Extract(archive, folder / "data/New/Place");
	EXPECT_EQ(Files::ReadText(folder / "data/New/Place/4/level"), "new");
	EXPECT_EQ(Zip::List(archive).size(), 3u);
}

TEST_F(ZipTest, RefusesWhatIsUnsafeOrBroken) {
	const Contents before = Installed();
	// Noise hardly compresses, so it fills most of the archive, and the bit flipped in the middle
	// falls into packed data. Unsigned arithmetic wraps, which the generator relies on.
	const std::string noise = [] {
		std::string bytes;
		for (unsigned i = 0, value = 1; i < 100000; i++, value = value * 1103515245 + 12345) {
			bytes += char(value >> 16);
		}
		return bytes;
	}();
	// Besides the error, this checks that the old files are untouched and that no temporary folder
	// is left in the data folder or the target.
	auto Refused = [&](const char* what, const std::string& archive, const Zip::Options& options = {}) {
		SCOPED_TRACE(what);
		EXPECT_THROW(Zip::Extract(archive, target, options), Error);
		EXPECT_EQ(Installed(), before);
		EXPECT_EQ(Files::ListFolders(Files::Data()), std::vector<std::string>{"Restaurant"});
		EXPECT_EQ(Files::ListFolders(target), (std::vector<std::string>{"4", "5"}));
	};
	// The three steps up lead from 4 through Restaurant and data to the folder above. The harmless
	// first entry must not be installed either.
	Refused("climbs out", MakeArchive({{"4/level", "new"}, {"4/../../../x", "1"}}));
	Refused("absolute", MakeArchive({{"/tmp/brindle-zip-test", "1"}}));
	Refused("a link", MakeArchive({{"4/level", "/etc/passwd"}}, S_IFLNK | 0777));
	Refused("a device", MakeArchive({{"4/level", ""}}, S_IFCHR | 0777));
	Refused("a file and a folder of one name", MakeArchive({{"4/a", "1"}, {"4/a/b", "1"}}));
	Refused("too many", MakeArchive({{"1", "1"}, {"2", "1"}, {"3", "1"}}), {.maxCount = 2});
	Refused("too large", MakeArchive({{"4/level", std::string(3000000, '0')}}), {.maxSize = 2000000});
	Refused("the whole data folder", MakeArchive({{"4/level", "1"}}), {.clear = Files::Data()});
	Refused("missing", folder / "none.zip");

	const std::string path = MakeArchive({{"4/level", std::string(3000000, '0')}});
	std::string bytes = Files::ReadBytes(path);
	// PK\1\2 begins an entry of the archive's directory, and the unpacked size stands 24 bytes in.
	// As the entry now claims 1 byte, the limit can hold only if the bytes really unpacked are
	// counted.
	bytes.replace(bytes.find("PK\1\2") + 24, 4, std::string("\1\0\0\0", 4)); // states a size of 1
	Files::Write(path, bytes);
	Refused("larger than stated", path, {.maxSize = 2000000});

	const std::string good = Files::ReadBytes(MakeArchive({{"4/level", "new"}, {"4/noise", noise}}));
	std::string flipped = good;
	flipped[good.size() / 2] ^= 1;
	const std::pair<const char*, std::string> cases[] = {
		{"an error page", "<html>404</html>"},
		{"nothing", ""},
		{"cut off", good.substr(0, good.size() / 2)},
		{"a flipped bit", flipped},
	};
	for (const auto& [what, content] : cases) {
		Files::Write(path, content);
		Refused(what, path);
	}
}

// A game killed while it unpacks has the old content or the new, never a mixture.
TEST_F(ZipTest, SwapsInOneStep) {
	for (int round = 0; round < 25; round++) {
		Contents contents;
		for (int i = 0; i < 30; i++) {
			contents["4/" + std::to_string(i)] = std::to_string(round);
		}
		std::string archive = MakeArchive(contents);
		// The first round runs undisturbed and clears the old files, so that folder 4 holds just
		// the 30 numbered ones from here on.
		if (round == 0) {
			Zip::Extract(archive, target, {.clear = target + "/4"});
			continue;
		}
		std::string before = Files::ReadText(target + "/4/0");
		pid_t child = fork();
		if (child == 0) {
			Zip::Extract(archive, target);
			_exit(0);
		}
		usleep(useconds_t(round * 400));
		kill(child, SIGKILL);
		waitpid(child, nullptr, 0);
		std::string now = Files::ReadText(target + "/4/0");
		// A round killed early leaves the older number, which can be several rounds old, so it is
		// compared with what was read before the fork.
		EXPECT_TRUE(now == before || now == std::to_string(round));
		for (int i = 0; i < 30; i++) {
			ASSERT_EQ(Files::ReadText(target + "/4/" + std::to_string(i)), now);
		}
	}
}

TEST_F(ZipTest, WorksInTheBackground) {
	std::string archive = MakeArchive({{"4/level", std::string(3000000, '0')}});
	auto extraction = Zip::ExtractInBackground(archive, target);
	while (!extraction->IsDone()) {
		usleep(1000);
	}
	EXPECT_TRUE(extraction->IsOk()) << extraction->Error();
	EXPECT_EQ(extraction->Progress(), 1);
	EXPECT_EQ(Files::Size(target + "/4/level"), 3000000);

	Files::Write(archive, "broken");
	extraction = Zip::ExtractInBackground(archive, target);
	while (!extraction->IsDone()) {
		usleep(1000);
	}
	EXPECT_FALSE(extraction->IsOk());
	EXPECT_NE(extraction->Error(), "");

	archive = MakeArchive({{"4/level", std::string(20000000, '0')}});
	extraction = Zip::ExtractInBackground(archive, target);
	// The large archive makes it likely that unpacking is still under way here. The size checked
	// next is that of the first extraction, so nothing of this one was installed.
	extraction = nullptr; // stops it
	EXPECT_EQ(Files::Size(target + "/4/level"), 3000000);
}
