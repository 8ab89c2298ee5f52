/*
 * Checks that stored preferences survive reopening, killed processes, damaged files, a full disk,
 * missing write permission and a second running game. The fixture opens the store in a folder of
 * its own for each test and closes it afterwards; since the store is shared by the whole process,
 * tests close it before a child opens it. Children made with fork play the game that dies, and
 * report through pipes or their exit code. The count of log lines is checked as well, so that a
 * problem is reported once and normal work stays silent.
 */
#include "engine/storage/Preferences.h"

#include "engine/storage/Files.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <functional>
#include <optional>

namespace {
	class PreferencesTest : public testing::Test {
	protected:
		void SetUp() override { Preferences::Open(folder); }
		void TearDown() override { Preferences::Close(); }

		// Whatever is read after this has gone through the file, not just through memory.
		void Reopen() {
			Preferences::Close();
			Preferences::Open(folder);
		}

		// Runs the function in a process of its own, which it may end as it likes.
		pid_t Start(const std::function<void()>& function) {
			// The child leaves with _exit, so it neither returns into the rest of the test nor
			// runs the fixture's teardown and destructors, which belong to the parent.
			pid_t child = fork();
			if (child == 0) {
				function();
				_exit(0);
			}
			return child;
		}

		// Waits until the child has ended, then gives its exit code, or -1 when a signal ended it.
		int ResultOf(pid_t child) {
			int status = 0;
			waitpid(child, &status, 0);
			return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
		}

		TestFolder folder;
		// Must stay below folder, because members are initialized in the order of their
		// declaration.
		std::string path = folder / "preferences.db";
		LogLines log;
	};
}

TEST_F(PreferencesTest, KeepsOneTypedValueForEachKey) {
	// The length 3 is needed, as the text would otherwise end at its zero byte. The byte FF is not
	// valid UTF-8, so values have to be kept as raw bytes.
	const std::string odd = std::string("a\0b", 3) + "\xC3\xA9\xFF'\"";
	Preferences::SetInt("int", -2147483647 - 1);
	Preferences::SetFloat("float", 0.1f);
	Preferences::SetFloat("whole", 2);
	Preferences::SetString("text", odd);
	Preferences::SetString("", "the empty key");
	Preferences::SetInt("changed", 5);
	Preferences::SetString("changed", "");
	Preferences::SetInt("deleted", 1);
	Preferences::DeleteKey("deleted");

	// The first round reads the values as they were set, the second reads them after a reopen.
	for (int round = 0; round < 2; round++) {
		EXPECT_EQ(Preferences::GetInt("int"), -2147483647 - 1);
		EXPECT_EQ(Preferences::GetFloat("float"), 0.1f);
		EXPECT_EQ(Preferences::GetFloat("whole"), 2);
		EXPECT_EQ(Preferences::GetString("text"), odd);
		EXPECT_EQ(Preferences::GetString(""), "the empty key");
		EXPECT_EQ(Preferences::GetString("changed", "x"), "");
		EXPECT_EQ(Preferences::GetInt("changed", 7), 7) << "another type reads as the fallback";
		EXPECT_EQ(Preferences::GetInt("whole", 7), 7);
		EXPECT_EQ(Preferences::GetString("missing", "x"), "x");
		EXPECT_TRUE(Preferences::HasKey("changed"));
		EXPECT_FALSE(Preferences::HasKey("deleted"));
		Reopen();
	}
	struct stat status{};
	ASSERT_EQ(stat(path.c_str(), &status), 0);
	EXPECT_EQ(status.st_mode & 0777, 0600u);
	EXPECT_EQ(log.Count(), 0u);
}

TEST_F(PreferencesTest, ReplacesEverything) {
	Preferences::SetInt("old", 1);
	Preferences::Commit();
	Preferences::SetInt("unsaved", 1);
	Preferences::Replace({{"new", 2}, {"text", std::string("x")}});
	Preferences::SetInt("later", 3);
	Reopen();
	EXPECT_FALSE(Preferences::HasKey("old"));
	EXPECT_FALSE(Preferences::HasKey("unsaved"));
	EXPECT_EQ(Preferences::GetInt("new"), 2);
	EXPECT_EQ(Preferences::GetString("text"), "x");
	EXPECT_EQ(Preferences::GetInt("later"), 3);
	Preferences::DeleteAll();
	Reopen();
	EXPECT_FALSE(Preferences::HasKey("new"));
}

// Each frame gives all keys the frame's number, by sets or by a replacement. Killed whenever, what is left must be one
// whole frame, and no older than the last that ended.
TEST_F(PreferencesTest, LosesAtMostTheLastFrameWhenKilled) {
	constexpr int KEYS = 40;
	Preferences::Close();
	int last = 0;
	for (int round = 0; round < 40; round++) {
		int frames[2];
		ASSERT_EQ(pipe(frames), 0);
		pid_t child = Start([&] {
			Preferences::Open(folder);
			for (int frame = last + 1;; frame++) {
				std::unordered_map<std::string, Preference> values;
				for (int key = 0; key < KEYS; key++) {
					std::string name = "key" + std::to_string(key);
					// The number is followed by 0 to 780 spaces, so that values differ in size;
					// atoi stops at the first space.
					values[name] = std::to_string(frame) + std::string(size_t(key * 20), ' ');
					if (frame % 5 != 0) {
						Preferences::SetString(name, std::get<std::string>(values[name]));
					}
				}
				if (frame % 5 == 0) {
					Preferences::Replace(values);
				}
				if (frame % 50 == 0) {
					Preferences::Save();
				}
				Preferences::Commit();
				// A number is sent after Commit has returned, so whatever the parent reads from
				// the pipe must be found in the store.
				if (write(frames[1], &frame, sizeof(frame)) != sizeof(frame)) {
					_exit(1);
				}
			}
		});
		// With its own write end open, the parent would wait forever in the loop below, as the
		// pipe would not end with the child.
		close(frames[1]);
		int ended = 0;
		ASSERT_EQ(read(frames[0], &ended, sizeof(ended)), ssize_t(sizeof(ended)));
		usleep(useconds_t(round * 220));
		kill(child, SIGKILL);
		ResultOf(child);
		for (int frame = 0; read(frames[0], &frame, sizeof(frame)) == sizeof(frame);) {
			ended = frame;
		}
		close(frames[0]);

		Preferences::Open(folder);
		last = std::atoi(Preferences::GetString("key0").c_str());
		// The kill may fall between a commit and its report. If 12 was the last number reported,
		// the store may hold 12 or 13, but nothing older.
		EXPECT_GE(last, ended);
		EXPECT_LE(last, ended + 1);
		for (int key = 0; key < KEYS; key++) {
			ASSERT_EQ(std::atoi(Preferences::GetString("key" + std::to_string(key)).c_str()), last);
		}
		Preferences::Close();
	}
	EXPECT_EQ(log.Count(), 0u);
}

TEST_F(PreferencesTest, StartsAfreshFromADamagedFile) {
	for (int i = 0; i < 2000; i++) {
		Preferences::SetString("key" + std::to_string(i), std::string(50, 'x'));
	}
	Preferences::Close();
	const std::string good = Files::ReadBytes(path);
	ASSERT_GT(good.size(), 100000u);
	std::string holed = good;
	holed.replace(good.size() / 2, 20000, std::string(20000, '\x5A'));
	std::string strange = good;
	// The new word is as long as the old one, so nothing else in the file moves: the file stays
	// readable, but its table has a column of another name.
	strange.replace(strange.find("value)"), 5, "volue");

	const std::pair<const char*, std::string> cases[] = {
		{"cut in half", good.substr(0, good.size() / 2)},
		{"cut in the middle of its head", good.substr(0, 60)},
		{"cut to nothing", ""},
		{"garbage", std::string(30000, '\x7B')},
		{"a little garbage", "x"},
		{"garbage in the middle", holed},
		{"another table", strange},
	};
	int number = 0;
	for (const auto& [what, bytes] : cases) {
		SCOPED_TRACE(what);
		number++;
		Files::Write(path, bytes);
		// Without the spare file there is nothing to restore, so the store has to start empty.
		Files::Delete(path + ".spare");
		size_t before = log.Count();
		Preferences::Open(folder);
		EXPECT_EQ(log.Count(), before + 1);
		EXPECT_EQ(log.Count("preferences.db.damaged" + std::to_string(number)), 1u);
		// The damaged file is set aside unchanged under the next free number, as those of earlier
		// cases are still there.
		EXPECT_EQ(Files::ReadBytes(path + ".damaged" + std::to_string(number)), bytes);
		EXPECT_FALSE(Preferences::HasKey("key0"));
		Preferences::SetInt("new", number);
		Reopen();
		EXPECT_EQ(Preferences::GetInt("new"), number);
		EXPECT_EQ(log.Count(), before + 1);
		Preferences::Close();
	}
}

TEST_F(PreferencesTest, GoesOnFromTheLastPauseWhenTheFileIsDamaged) {
	auto play = [&](int coins) { // and be killed
		ResultOf(Start([&] {
			Preferences::Open(folder);
			// The letter tells the rounds apart: 10 coins give b, 20 give c. Save comes before the
			// last change, so after damage the expected value is coins, not coins + 1.
			for (int i = 0; i < 200; i++) {
				Preferences::SetString("level" + std::to_string(i), std::string(200, char('a' + coins / 10)));
			}
			Preferences::SetInt("coins", coins);
			Preferences::Save();
			Preferences::SetInt("coins", coins + 1);
			Preferences::Commit();
		}));
	};
	Preferences::Close();
	auto cut = [&] { Files::Write(path, Files::ReadBytes(path).substr(0, 5000)); };
	auto empty = [&] { Files::Write(path, ""); };
	auto lose = [&] { Files::Delete(path); };
	int coins = 0;
	for (const std::function<void()>& damage : {std::function<void()>(cut), {empty}, {lose}}) {
		coins += 10;
		play(coins);
		damage();
		Preferences::Open(folder);
		EXPECT_EQ(Preferences::GetInt("coins"), coins);
		EXPECT_EQ(Preferences::GetString("level199"), std::string(200, char('a' + coins / 10)));
		Reopen();
		EXPECT_EQ(Preferences::GetInt("coins"), coins);
		Preferences::Close();
		// The restored store must have a spare again already, though nothing was set since.
		damage(); // before anything has changed
		Preferences::Open(folder);
		EXPECT_EQ(Preferences::GetInt("coins"), coins);
		Preferences::Close();
	}

	play(90);
	cut();
	Files::Write(path + ".spare", std::string(9000, 'x'));
	Preferences::Open(folder);
	EXPECT_FALSE(Preferences::HasKey("coins"));
	Preferences::SetInt("coins", 1);
	Reopen();
	EXPECT_EQ(Preferences::GetInt("coins"), 1);
}

// What a killed game wrote last lies in a log beside the file. Damage in there takes only what was written since.
TEST_F(PreferencesTest, KeepsWhatIsWholeOfTheLatestProgress) {
	Preferences::SetInt("old", 1);
	Preferences::Close();
	ResultOf(Start([&] {
		Preferences::Open(folder);
		for (int coins = 1; coins <= 20; coins++) {
			Preferences::SetInt("coins", coins);
			Preferences::Commit();
		}
	}));
	const std::string file = Files::ReadBytes(path);
	const std::string latest = Files::ReadBytes(path + "-wal");
	constexpr size_t PAGE = 4096;
	// The log has a head of 32 bytes, then for each commit a frame of 24 bytes and one page. The
	// cases below rely on this layout to cut at known places.
	ASSERT_EQ(latest.size(), 32 + 20 * (24 + PAGE));
	std::string holed = latest;
	holed.replace(latest.size() / 2, 100, std::string(100, 'x'));

	struct Case {
		const char* what;
		std::string bytes;
		int coins;
	};
	// A frame takes 4120 bytes. Cutting 4096 breaks the last one and leaves 19 coins; cutting 4196
	// reaches into the one before and leaves 18. The hole starts at byte 41216, in the last 16
	// bytes of the tenth frame, so nine remain, even though later frames are whole.
	const Case cases[] = {
		{"whole", latest, 20},
		{"killed within a write", latest.substr(0, latest.size() - PAGE), 19},
		{"killed within the write before", latest.substr(0, latest.size() - PAGE - 100), 18},
		{"garbage in the middle", holed, 9},
		{"garbage", std::string(9000, 'x'), 0},
		{"a little garbage", "x", 0},
	};
	for (const Case& each : cases) {
		SCOPED_TRACE(each.what);
		// Both files are written anew for each case, since opening and closing the store may
		// change them.
		Files::Write(path, file);
		Files::Write(path + "-wal", each.bytes);
		Preferences::Open(folder);
		EXPECT_EQ(Preferences::GetInt("old"), 1);
		EXPECT_EQ(Preferences::GetInt("coins"), each.coins);
		Preferences::Close();
	}
	EXPECT_EQ(log.Count(), 0u);
}

namespace {
	// No file can grow beyond so many bytes.
	class FullDisk {
	public:
		explicit FullDisk(rlim_t size) {
			// Going over the limit raises SIGXFSZ, which would end the process; when ignored, the
			// write fails with an error instead. Just the soft limit is lowered, so the destructor
			// may raise it again without special rights.
			signal(SIGXFSZ, SIG_IGN);
			getrlimit(RLIMIT_FSIZE, &usual);
			rlimit full{size, usual.rlim_max};
			setrlimit(RLIMIT_FSIZE, &full);
		}
		~FullDisk() { setrlimit(RLIMIT_FSIZE, &usual); }

	private:
		rlimit usual{};
	};
}

TEST_F(PreferencesTest, NeedsNoMoreRoomForWhatOnlyChanges) {
	Preferences::SetInt("coins", 0);
	Preferences::Save();
	// At 4120 bytes a frame, four commits would fill a log of this size, so fifty succeed only if
	// its room is used again.
	FullDisk disk(20000);
	for (int coins = 1; coins <= 50; coins++) {
		Preferences::SetInt("coins", coins);
		Preferences::Commit();
	}
	EXPECT_TRUE(Preferences::CanSave());
	EXPECT_EQ(log.Count(), 0u) << log.Text();
	Reopen();
	EXPECT_EQ(Preferences::GetInt("coins"), 50);
}

TEST_F(PreferencesTest, GoesOnFromMemoryWhileTheDiskIsFull) {
	Preferences::SetInt("before", 1);
	Preferences::Save();

	// An optional, so that the limit can be lifted before the reopen. The loop below sets 100000
	// bytes of text, five times what a file may hold.
	std::optional<FullDisk> disk(20000);
	for (int i = 0; i < 100; i++) {
		Preferences::SetString("text" + std::to_string(i), std::string(1000, 'x'));
		Preferences::Commit();
	}
	Preferences::DeleteKey("before");
	Preferences::Save();
	disk.reset();

	EXPECT_FALSE(Preferences::CanSave());
	EXPECT_EQ(log.Count(), 1u);
	EXPECT_EQ(log.Count("can't be saved"), 1u);
	EXPECT_EQ(Preferences::GetString("text99").size(), 1000u);

	Reopen(); // there is room again: nothing is lost
	EXPECT_TRUE(Preferences::CanSave());
	EXPECT_EQ(Preferences::GetString("text0").size(), 1000u);
	EXPECT_EQ(Preferences::GetString("text99").size(), 1000u);
	EXPECT_FALSE(Preferences::HasKey("before"));
}

// What memory has is newer than the spare file.
TEST_F(PreferencesTest, LosesNothingWhenTheFileIsDamagedWhilePlaying) {
	auto fill = [](char letter) {
		for (int i = 0; i < 1000; i++) {
			Preferences::SetString("text" + std::to_string(i), std::string(1000, letter));
		}
	};
	const std::string garbage(500000, 'x');
	fill('a');
	Preferences::Save();
	Preferences::SetInt("coins", 5);
	Preferences::Commit();
	// Opening for both reading and writing doesn't truncate, so the first 500000 bytes are
	// overwritten in place while the store is still open.
	std::fstream(path, std::ios::in | std::ios::out | std::ios::binary).write(garbage.data(), std::streamsize(garbage.size()));
	Reopen();
	EXPECT_EQ(Preferences::GetInt("coins"), 5);
	EXPECT_EQ(Preferences::GetString("text999"), std::string(1000, 'a'));
	Preferences::Close();

	ResultOf(Start([&] {
		Preferences::Open(folder);
		FullDisk disk(100000);
		// The garbage has to stay below the limit, which holds for this write too.
		Files::Write(path, garbage.substr(0, 90000));
		fill('b');
		Preferences::Commit(); // finds the damage, but there is no room for a new file
	}));
	Preferences::Open(folder);
	EXPECT_EQ(Preferences::GetInt("coins"), 5);
}

TEST_F(PreferencesTest, ReadsWhatItCannotWrite) {
	Preferences::SetInt("coins", 5);
	Preferences::Close();
	chmod(path.c_str(), 0444);
	chmod(std::string(folder).c_str(), 0555);
	pid_t child = Start([&] {
		// Root may write in spite of the file modes, so the child gives up that right first; the
		// parent keeps its own.
		if (geteuid() == 0 && seteuid(65534) != 0) {
			_exit(2);
		}
		Preferences::Open(folder);
		bool isRead = Preferences::GetInt("coins") == 5;
		Preferences::SetInt("coins", 6);
		Preferences::Save();
		// The log lines counted here are in the child's memory, so the verdict has to travel in
		// the exit code.
		_exit(isRead && Preferences::GetInt("coins") == 6 && log.Count() == 1 ? 0 : 1);
	});
	EXPECT_EQ(ResultOf(child), 0);
	chmod(std::string(folder).c_str(), 0755);
}

TEST_F(PreferencesTest, LeavesTheStoreToTheGameThatHasIt) {
	Preferences::Close();
	int ready[2];
	ASSERT_EQ(pipe(ready), 0);
	pid_t first = Start([&] {
		Preferences::Open(folder);
		Preferences::SetInt("coins", 5);
		Preferences::Commit();
		// Tells the parent that the value is committed, then holds the store until it is killed.
		if (write(ready[1], "x", 1) == 1) {
			pause();
		}
	});
	char sign = 0;
	ASSERT_EQ(read(ready[0], &sign, 1), 1);
	Preferences::Open(folder);
	EXPECT_EQ(log.Count("another running game"), 1u);
	EXPECT_FALSE(Preferences::CanSave());
	EXPECT_EQ(Preferences::GetInt("coins"), 5);
	Preferences::SetInt("coins", 9);
	Preferences::Commit();
	kill(first, SIGKILL);
	ResultOf(first);
	// The 9 was set while another process had the store, so closing must not write it over the 5.
	Reopen();
	EXPECT_EQ(Preferences::GetInt("coins"), 5);
	close(ready[0]);
	close(ready[1]);
}
