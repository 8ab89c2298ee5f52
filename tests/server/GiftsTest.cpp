#include "server/Gifts.h"

#include "server/GameServer.h"
#include "tests/support/TestPhone.h"

#include <gtest/gtest.h>

namespace {
	// What a claim needs before it can be granted, with the player's number in place of the question mark.
	struct GiftClaim {
		const char* command;
		TestPhone::Form form;
		Server::Sql offer;
	};
	const GiftClaim CLAIMS[] = {
		{"email_user_claim_gift_new", {{"email_id", "7"}}, "INSERT INTO mails (id, player, email_type, title, content, sent_by, time_send) VALUES (7, ?, 1, '', '', '', '')"},
		{"event_popup_claim", {{"event_id", "1"}, {"reward_code", "hello"}}, "SELECT ?"},
		{"invite_claim_reward", {{"list_invited", "[9999]"}}, "INSERT INTO invited (friend, inviter, place) VALUES (9999, ?, 1)"},
		{"user_ref_claim", {{"user_ref_id", "BEN"}}, "INSERT INTO players (name, ref_code) VALUES ('Ben' || ?, 'BEN')"},
		{"team_claim_system_gift", {{"team_id", "1"}, {"request_id", "9999"}}, "INSERT INTO entries (id, team, player, kind, text, object, sticker, sticker_kind, time, ends)"
			" SELECT 9999, team, 1, 8, '', 2, 0, 0, '', '' FROM members WHERE player = ?"},
		{"team_quest_claim_reward_event", {{"event_id", "20260609"}}, "INSERT INTO quest_gifts (player, quest, team) VALUES (?, 20260609, 1)"},
		{"event_qm_set_claim_unlock", {{"event_id", "2026061"}}, "INSERT INTO rivals (player, competition, score) VALUES (?, 2026061, 1000000)"},
		{"event_qm_claim_reward_event", {{"event_id", "2026051"}}, "INSERT INTO rivals (player, competition, has_joined) VALUES (?, 2026051, 1)"},
		{"email_gift_code_claim_success_v2", {}, "INSERT INTO gift_codes (player) VALUES (?)"},
	};
}

// A phone has another device id after a logout.
TEST(Gifts, AreKnownByTheirClaimOnEachDevice) {
	TestGameServer server;
	server.Advance(15 * 24 * 3600); // a competition runs
	TestPhone phone(server, "phone");
	TestPhone afterLogout(server, "phone after a logout");
	phone.Connect("anna", "proof");
	afterLogout.Connect("anna", "proof");
	ASSERT_EQ(phone.Ask("team_join", {{"team_id", "1"}})["status"].Text(), "0");
	for (const auto& [command, form, offer] : CLAIMS) {
		SCOPED_TRACE(command);
		auto claim = [&](TestPhone& from, const char* id) {
			TestPhone::Form fields = form;
			fields.emplace_back("claim_id", id);
			const Json answer = from.Ask(command, fields);
			return answer["status"].Text() == "0" && answer["data"].ToText() != "[]";
		};
		server.Do([&](Server::GameServer& game) { game.database.Run(offer, {phone.user}); });
		EXPECT_TRUE(claim(phone, "first"));
		EXPECT_TRUE(claim(afterLogout, "first"));
		EXPECT_FALSE(claim(phone, "second"));
	}
}
