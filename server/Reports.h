#pragma once

#include "server/Call.h"

// What a game reports may arrive again, since it repeats what it got no answer to.
namespace Server::Reports {
	// The player who asks has sent the same within the last 30 seconds, however often.
	bool IsRepeated(Call& call, const std::string& report);
	// The same for a report that now arrives in another way, some seconds later. Gives true once for each.
	bool Recognize(Call& call, const std::string& report);
}
