#pragma once

#include "engine/core/Time.h"
#include "engine/network/Http.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/ui/Button.h"
#include "engine/values/Format.h"
#include "game/contests/APIManager.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/seasons/EventManager.h"
#include "tests/play/KilledGame.h"
#include "tests/play/Play.h"
#include "tests/support/TestGameServer.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

// The whole game at the server that players get, by somebody who has passed 25 levels of the second restaurant. It begins on
// Monday, 1 June 2026, 12:00 UTC.
class ContestGame : public testing::Test {
protected:
	static constexpr int RESTAURANT = 4;
	static constexpr double DAY = 24 * 3600;
	static constexpr int HELD = 12; // seconds

	static void SetUpTestSuite() {
		ScriptPlayer::AddCommand("advanced", "", [](ScriptPlayer::Words) -> Routine {
			DataManager::Instance()->GetDataRes(RESTAURANT)->SetUnlockState(1);
			DataManager::Instance()->GetDataRes(RESTAURANT)->SetLevels(25);
			for (int month = 2606; month <= 2612; month++) { // this month's recipe book would introduce itself
				for (int book = 1; book <= 3; book++) {
					EventCL::EventManager::SetKeyShowPopupOneTime(month * 100 + book);
				}
			}
			co_return;
		});
		ScriptPlayer::AddCommand("server stops|starts", "", [](ScriptPlayer::Words words) -> Routine {
			words[1] == "stops" ? shared->Stop() : shared->Start();
			co_return;
		});
		ScriptPlayer::AddCommand("ring PLACE yes|no", "turns there, since the server is asked", [](ScriptPlayer::Words words) -> Routine {
			EXPECT_EQ(ScriptPlayer::Find(words[1] + "/WaitingRing") != nullptr, words[2] == "yes") << words[1];
			co_return;
		});
	}
	void SetUp() override {
		shared = &server;
		server.Order("event_popup_get", TestOrder::Refuse()); // nothing else is announced
		server.Order("world_tour_get_all", TestOrder::Refuse()); // it would open by itself
		Play("taught\nwait MeatTray 10\nadvanced\nsleep 4\n");
	}

	~ContestGame() override { Http::SetDelay(0); }

	void Play(const GameScript& script, int width = 1920) { ::Play(script, {.width = width, .data = folder, .server = server.Url()}); }

	// When the game dies: as the server hears a command or as soon as that is done, or so many seconds after a window has come.
	struct Moment {
		float seconds; // below 0: at the command
		bool isCarriedOut;
	};
	static constexpr Moment MOMENTS[] = {{-1, false}, {-1, true}, {0, true}, {2, true}, {5, true}};
	void PlayAndDie(const std::string& window, const std::string& command, const Moment& moment) {
		if (moment.seconds < 0) {
			server.Order(command, {[data = std::string(folder)](Server::WebAnswer&) { KilledGame::Kill(data); }, moment.isCarriedOut}, 1);
		}
		KilledGame::Play(folder, "taught\n" + (moment.seconds < 0 ? "sleep 60\nquit\n" : Format("wait {0} 60\nsleep {1}\ndie\n", window, moment.seconds)), server.Url());
	}

	// The server is slow with its next answer to this command. In scripts, "until_asked COMMAND" closes what the map shows until the
	// game waits for it, and "answered" is the moment in which it comes.
	void HoldBack(const std::string& command) {
		server.Order(command, TestOrder::Delay(HELD), 1);
		server.Commands();
		ScriptPlayer::AddCommand("until_asked COMMAND", "", [this](ScriptPlayer::Words words) -> Routine {
			for (double end = Time::real + 60; server.Commands().find(words[1]) == std::string::npos && Time::real < end; co_await RealSeconds(0.2f)) {
				if (Node* button = ScriptPlayer::Find("btnClose")) {
					button->Get<Button>()->Click();
				}
			}
			answerTime = std::chrono::steady_clock::now() + std::chrono::seconds(HELD);
		});
		ScriptPlayer::AddCommand("answered", "", [this](ScriptPlayer::Words) -> Routine {
			std::this_thread::sleep_until(answerTime);
			co_return;
		});
	}

	int Score(int competition) {
		int score = 0;
		server.Do([&](Server::GameServer& game) { score = game.database.Row("SELECT score FROM rivals WHERE competition = ?", {competition})["score"].Int(); });
		return score;
	}

	TestFolder folder;
	TestGameServer server;

private:
	static inline TestGameServer* shared = nullptr;
	std::chrono::steady_clock::time_point answerTime;
};
