#include "engine/network/EventSocket.h"
#include "server/Teams.h"
#include "tests/support/TestPhone.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>

namespace {
	// A member of a team whose game listens.
	struct Guest {
		Guest(TestGameServer& server, const std::string& name) : phone(server, name) {
			phone.Login();
			phone.Ask("user_change_profile", {{"new_profile", Json::Object({{"fullname", name}}).ToText()}});
		}
		void Listen(const std::string& url, const std::string& token) {
			socket = EventSocket::Connect(url, {.headers = {{"Authorization", "Bearer " + token}}});
			socket->On("connect").Add([this](const Json&) { Emit("user_connect_socket", {{"user_id", phone.user}}); });
			for (const char* event : {"user_connect_socket", "team_join_topic", "team_leave_topic", "team_chat_send_message", "team_get_current_message",
					 "team_send_request_heart", "team_accept_request_heart", "team_has_request_change", "team_user_request_time"}) {
				socket->On(std::string(event) + "_result").Add([this, event](const Json& arguments) {
					heard += std::string(event) + " ";
					last = arguments[0];
				});
			}
		}
		void Emit(const std::string& event, std::initializer_list<Json::Member> members) { socket->Emit(event, {Json::Object(members).ToText()}); }

		TestPhone phone;
		std::shared_ptr<EventSocket> socket;
		std::string heard;
		Json last;
	};

	class TeamChatTest : public testing::Test {
	protected:
		void SetUp() override {
			anna.phone.Ask("team_create", {{"team_name", "Cooks"}});
			bob.phone.Ask("team_join", {{"team_id", "4"}});
			for (Guest* guest : {&anna, &bob}) {
				guest->Listen(server.Url("/socket.io/"), guest->phone.token);
				EXPECT_EQ(Wait(*guest, 1), "user_connect_socket ");
				guest->Emit("team_join_topic", {{"team_id", 4}});
				EXPECT_EQ(Wait(*guest, 1), "team_join_topic ");
			}
		}
		void TearDown() override { EventSocket::Stop(); }

		// The next events that a guest hears: so many, unless there are fewer within a second.
		std::string Wait(Guest& guest, int count) {
			auto end = std::chrono::steady_clock::now() + std::chrono::seconds(count ? 1 : 0);
			while (std::ranges::count(guest.heard, ' ') < count && std::chrono::steady_clock::now() < end) {
				EventSocket::Poll();
			}
			return std::exchange(guest.heard, "");
		}

		TestGameServer server;
		Guest anna{server, "Anna"};
		Guest bob{server, "Bob"};
	};
}

TEST_F(TeamChatTest, BringsWordsToTheWholeTeam) {
	anna.Emit("team_chat_send_message", {{"team_id", 4}, {"request_type", -1}, {"user_id", anna.phone.user}, {"fullname", "Bob"}, {"msg", "Hello"}});
	for (Guest* guest : {&bob, &anna}) {
		EXPECT_EQ(Wait(*guest, 1), "team_chat_send_message ");
		EXPECT_EQ(guest->last["status"].ToText(), "0") << "a text would count as a failure";
		EXPECT_EQ(guest->last["data"]["msg"].Text(), "Hello");
		EXPECT_EQ(guest->last["data"]["fullname"].Text(), "Anna") << "whatever the sender says";
	}
	bob.Emit("team_get_current_message", {{"team_id", 4}});
	EXPECT_EQ(Wait(bob, 1), "team_get_current_message ");
	EXPECT_EQ(bob.last["data"].Size(), 3u) << "two came, one talked";

	bob.phone.Ask("team_leave", {{"team_id", "4"}});
	EXPECT_EQ(Wait(bob, 1), "team_has_request_change ");
	EXPECT_EQ(bob.last["data"]["request_type"].Int(), 7);
	Wait(anna, 1);
	anna.Emit("team_chat_send_message", {{"team_id", 4}, {"msg", "He is gone"}});
	EXPECT_EQ(Wait(anna, 1), "team_chat_send_message ");
	bob.Emit("team_get_current_message", {{"team_id", 4}});
	EXPECT_EQ(Wait(bob, 1), "team_get_current_message ") << "and nothing before it";
	EXPECT_EQ(bob.last["status"].ToText(), "1");
}

TEST_F(TeamChatTest, TellsEachMemberInTheirLanguage) {
	auto choose = [&](const Guest& guest, const char* language) {
		server.Do([&](Server::GameServer& game) { game.database.Run("UPDATE players SET language = ? WHERE id = ?", {language, guest.phone.user}); });
	};
	choose(anna, "Spanish");
	Guest carla(server, "Carla");
	carla.phone.Ask("team_join", {{"team_id", "4"}});
	const std::string english = "Carla has joined the team.";
	const std::string spanish = "Carla se ha unido al equipo.";
	for (Guest* guest : {&anna, &bob}) {
		EXPECT_EQ(Wait(*guest, 1), "team_has_request_change ");
		EXPECT_EQ(guest->last["data"]["msg"].Text(), guest == &anna ? spanish : english);
	}
	choose(bob, "Spanish");
	bob.Emit("team_get_current_message", {{"team_id", 4}});
	Wait(bob, 1);
	EXPECT_EQ(bob.last["data"][2]["msg"].Text(), spanish) << "what was said before, too";
}

// Removes a member from the team, as a leader or a moderator can.
static Json SendAway(Server::Call& call) {
	Server::Teams::Leave(call, call.Int("other"));
	return "";
}
REGISTER_COMMAND(SendAway, "test_send_away")

TEST_F(TeamChatTest, TellsNothingToWhoWasSentAway) {
	anna.phone.Ask("test_send_away", {{"other", std::to_string(bob.phone.user)}});
	for (Guest* guest : {&anna, &bob}) {
		EXPECT_EQ(Wait(*guest, 1), "team_has_request_change ");
		EXPECT_EQ(guest->last["data"]["request_type"].Int(), Server::Teams::LEFT);
		EXPECT_EQ(guest->last["data"]["user_id"].Int(), bob.phone.user);
	}
	anna.Emit("team_chat_send_message", {{"team_id", 4}, {"msg", "He is gone"}});
	EXPECT_EQ(Wait(anna, 1), "team_chat_send_message ") << "she is still there";
	bob.Emit("team_user_request_time", {{"team_id", 4}});
	EXPECT_EQ(Wait(bob, 1), "team_user_request_time ") << "and nothing before it";
}

TEST_F(TeamChatTest, LetsNobodySpeakForOthers) {
	Guest thief(server, "Thief");
	for (const std::string& token : {std::string("nonsense"), thief.phone.token}) {
		thief.phone.user = anna.phone.user;
		thief.Listen(server.Url("/socket.io/"), token);
		EXPECT_EQ(Wait(thief, 1), "user_connect_socket ");
		EXPECT_EQ(thief.last["status"].ToText(), "1");
		thief.Emit("team_join_topic", {{"team_id", 4}});
		EXPECT_EQ(Wait(thief, 1), "team_join_topic ");
		EXPECT_EQ(thief.last["status"].ToText(), "1");
	}
}

TEST_F(TeamChatTest, BringsHelpAsAMail) {
	anna.Emit("team_send_request_heart", {{"team_id", 4}});
	EXPECT_EQ(Wait(bob, 1), "team_has_request_change ");
	const int request = bob.last["data"]["request_id"].Int();
	EXPECT_EQ(bob.last["data"]["time_expired"].Text(), "2026/06/01 16:00:00");
	Wait(anna, 2);
	anna.Emit("team_send_request_heart", {{"team_id", 4}});
	EXPECT_EQ(Wait(anna, 1), "team_send_request_heart ");
	EXPECT_EQ(anna.last["status"].ToText(), "1") << "not twice in four hours";
	anna.Emit("team_user_request_time", {{"team_id", 4}});
	Wait(anna, 1);
	EXPECT_EQ(anna.last["data"]["data"]["heart"].Text(), "2026/06/01 16:00:00");
	EXPECT_EQ(anna.last["data"]["data"]["coin"].Text(), "2026/06/01 12:00:00");

	anna.Emit("team_accept_request_heart", {{"team_id", 4}, {"request_id", request}});
	Wait(anna, 1);
	EXPECT_EQ(anna.last["status"].ToText(), "1") << "nobody helps themselves";
	for (const char* status : {"0", "1"}) { // once is enough
		bob.Emit("team_accept_request_heart", {{"team_id", 4}, {"request_id", request}});
		Wait(bob, *status == '0' ? 2 : 1);
		EXPECT_EQ(bob.last["status"].ToText(), status);
		EXPECT_EQ(bob.last["data"]["request_id"].Int(), request);
		EXPECT_EQ(bob.last["data"]["accepted_users"].Text(), "[\"" + std::to_string(bob.phone.user) + "\"]");
	}
	const Json mails = anna.phone.Ask("email_user_get_new")["data"];
	ASSERT_EQ(mails.Size(), 2u);
	EXPECT_EQ(mails[0]["title"].Text(), "Welcome!");
	EXPECT_EQ(mails[1]["title"].Text(), "A gift from Bob");
	EXPECT_EQ(mails[1]["gift"].Text(), R"([{"type":10,"quantity":1}])");
	const TestPhone::Form mail = {{"email_id", mails[1]["id"].Text()}};
	EXPECT_EQ(bob.phone.Ask("email_user_claim_gift_new", mail)["status"].Text(), "1") << "it is Anna's";
	EXPECT_EQ(anna.phone.Ask("email_user_claim_gift_new", mail)["status"].Text(), "0");
	EXPECT_EQ(anna.phone.Ask("email_user_claim_gift_new", mail)["status"].Text(), "0") << "the first answer may have been lost";
}
