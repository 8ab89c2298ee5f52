#include "engine/storage/Json.h"
#include "engine/values/Strings.h"
#include "tests/play/ContestGame.h"
#include "tests/play/CuriousPlayer.h"
#include "tests/support/OwnProcess.h"
#include "tests/support/TestPhone.h"

using Lines = CuriousPlayer::Lines;

namespace {
	using Views = std::vector<CuriousPlayer::View>;

	// A game on some line, and what it has come to.
	struct Visit {
		DateTime date;
		float delay = 0;         // seconds, of each answer
		Views known;             // of a quick line; without them, it looks for them
		bool staysOnMap = false; // finds only that
		Lines lost;              // questions that the server hears only the fourth time, as after a tunnel
		RECORD(date, delay, known, staysOnMap, lost)
	};
	struct Report {
		Views views;
		Lines faults;
		Lines questions; // of the start
		RECORD(views, faults, questions)
	};

	Lines TakeQuestions(TestGameServer& server) {
		Lines questions = Strings::Split(server.Commands(), " ");
		std::erase_if(questions, [](const std::string& name) { return name.empty() || name == "/ping" || name == "user_sync_data"; }); // at any time
		return questions;
	}
}

// Not a test: the game itself. The folder has what phone and server have kept, and afterwards what they keep then.
TEST(SlowLineGame, DISABLED_Play) {
	const std::string world = OwnProcess::GetFolder();
	const Visit visit = *Json::Read<Visit>(Files::ReadText(world + "/visit"));
	TestGameServer server(world + "/server");
	server.Advance((visit.date - DateTime(2026, 6, 1, 12, 0, 0)).TotalSeconds());
	for (const std::string& question : visit.lost) {
		server.Order(question, TestOrder::Status(503), 3);
	}
	CuriousPlayer player([&server] { return !TakeQuestions(server).empty(); });
	player.isLate = visit.delay > 0;
	Report report;
	ScriptPlayer::AddCommand("look_around", "", [&](ScriptPlayer::Words) -> Routine {
		co_await player.CloseAll();
		report.questions = TakeQuestions(server);
		co_await RealSeconds(visit.lost.empty() ? 0 : 10); // by then the game has signed in
		if (visit.known.empty()) {
			co_await player.FindViews(visit.staysOnMap);
		} else {
			co_await player.Compare(visit.known);
		}
	});
	Http::SetDelay(visit.delay);
	ASSERT_EQ(PlayGame("look_around\n", {.framesPerSecond = 20, .data = world + "/phone", .date = visit.date.ToText("yyyy/MM/dd HH:mm:ss"), .server = server.Url(), .account = "anna"}), 0);
	report.views = player.views;
	report.faults = player.faults;
	Files::Write(world + "/report", ToJson(report));
	server.Stop();
	Files::DeleteFolder(world + "/server");
	Files::CopyFolder(server.folder, world + "/server");
}

namespace {
	// Anna is in a team, and has a friend and a letter. She plays in June, and then in July.
	class SlowLine : public ContestGame {
	protected:
		void SetUp() override {
			ContestGame::SetUp();
			TestPhone ben(server, "ben");
			ben.Login();
			ben.Connect("ben", "proof");
			ben.Ask("friend_add_facebook_friends", {{"friend_fb_ids", R"(["anna"])"}});
			EXPECT_EQ(PlayGame("taught\nsleep 8\ncalm\ntap btnMenu\nsleep 1\ntap btnSetting\nwait btnLoginFacebook 5\nsleep 1\ntap btnLoginFacebook\nwait btnFacebook 5\nsleep 1\n"
				"tap btnFacebook\nsleep 10\n", {.data = folder, .server = server.Url(), .account = "anna"}), 0);
			server.Do([](Server::GameServer& game) {
				game.database.Run("INSERT INTO members (player, team, joined) SELECT MIN(id), 1, '' FROM players WHERE regular = 0");
			});
			server.Stop();
			Files::CopyFolder(folder, worlds / "June/phone");
			Files::CopyFolder(server.folder, worlds / "June/server");
		}

		// Goes on from one world, and leaves another one.
		Report Play(const std::string& from, const std::string& to, const Visit& visit) {
			Files::CopyFolder(worlds / from, worlds / to);
			Files::Write(worlds / to + "/visit", ToJson(visit));
			EXPECT_EQ(OwnProcess::Run("SlowLineGame.DISABLED_Play", worlds / to), 0) << Files::ReadText(worlds / to + "/log");
			return *Json::Read<Report>(Files::ReadText(worlds / to + "/report"));
		}

		// The map of the first visit since June.
		void BeginMonth(const std::string& to, const DateTime& date) {
			const Report quick = Play("June", to, {.date = date, .staysOnMap = true});
			const Report slow = Play("June", "slow " + to, {.date = date, .delay = 4, .known = quick.views});
			EXPECT_EQ(Strings::Join(slow.faults, "\n"), "") << to;
		}

		TestFolder worlds;
	};
}

TEST_F(SlowLine, ShowsWhatAQuickOneShows) {
	const DateTime thursday(2026, 7, 16, 12, 0, 0); // all contests run
	const DateTime friday = thursday.AddDays(1);
	BeginMonth("July with a recipe book", thursday.AddDays(-7)); // that ends before the competition begins
	BeginMonth("July", thursday);

	const Report quick = Play("July", "quick", {.date = friday});
	EXPECT_GT(quick.views.size(), 30u);
	const Report slow = Play("July", "slow", {.date = friday, .delay = 4, .known = quick.views});
	EXPECT_EQ(Strings::Join(slow.faults, "\n"), "");
	for (const std::string& question : std::set(slow.questions.begin(), slow.questions.end())) { // after a night, so the token has expired
		EXPECT_LE(std::ranges::count(slow.questions, question), 6) << question;
	}

	// Whoever taps then asks anew. The map itself may wait for its next visit.
	Views near = quick.views;
	std::erase_if(near, [](const CuriousPlayer::View& view) { return view.way.size() != 1; });
	std::ranges::reverse(near); // the team's button comes before that of its quest
	const Report tunnel = Play("July", "tunnel", {.date = friday, .known = near, .lost = quick.questions});
	EXPECT_EQ(Strings::Join(tunnel.faults, "\n"), "");
}
