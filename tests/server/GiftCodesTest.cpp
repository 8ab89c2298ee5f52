#include "tests/support/TestPhone.h"

#include <gtest/gtest.h>

TEST(GiftCodes, GiveOneGiftToWhoLeavesAnAddress) {
	TestGameServer server;
	TestPhone phone(server, "phone");
	phone.Login();
	auto claim = [&](const TestPhone::Form& form = {}) { return phone.Ask("email_gift_code_claim_success_v2", form)["status"].Text() == "0"; };
	auto send = [&](const char* address) { return phone.Ask("email_gift_code_send_email_v2", {{"email", address}, {"reset_claim", "1"}})["data"]["show_msg"].Text("?"); };
	EXPECT_EQ(send("anna"), "your_email_is_invalid");
	EXPECT_FALSE(claim());
	EXPECT_EQ(send("anna@mail.test"), "");
	EXPECT_TRUE(claim());
	EXPECT_TRUE(claim()) << "the answer may have been lost";
	phone.Login();
	EXPECT_FALSE(claim());
	EXPECT_EQ(send("ben@mail.test"), "");
	EXPECT_FALSE(claim());

	TestPhone other(server, "other");
	other.Login();
	other.Ask("email_gift_code_send_email_v2", {{"email", "cleo@mail.test"}});
	for (const auto& [ask, isGranted] : {std::pair("first", true), {"second", false}, {"first", true}}) {
		other.Login(); // the game was killed and asks again
		EXPECT_EQ(other.Ask("email_gift_code_claim_success_v2", {{"ask", ask}})["status"].Text() == "0", isGranted) << ask;
	}
}
