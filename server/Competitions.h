#pragma once

#include "server/Call.h"

namespace Server::Competitions {
	// Mails the gifts for joining to a player who had the points for it when the competitions ended. Inbox asks for it whenever a player looks.
	void SendMissedGifts(Call& call);
}
