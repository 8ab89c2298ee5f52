#pragma once

#include "server/Call.h"

// Mails for players: words, and mostly a gift that can be claimed once.
namespace Server::Inbox {
	struct Mail {
		std::string title;
		std::string content;
		std::string sender;
		Json gift; // a list of rewards: [{"type", "quantity", "resId"}]; null without one
		double lasts = 0; // seconds until it is gone; 0: it stays until it was claimed
	};
	void Send(Call& call, int player, const Mail& mail);
}
