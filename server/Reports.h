#pragma once

#include "server/Call.h"

// What a game reports may arrive again, since it repeats what it got no answer to.
namespace Server::Reports {
	// The player who asks has sent the same within the last 30 seconds, however often.
	bool IsRepeated(Call& call, const std::string& report);
	// The same for a report that now arrives in another way, some seconds later. Gives true once for each.
	bool Recognize(Call& call, const std::string& report);

	// Newer games give each score an id of its own, by which it counts once, however late it comes again.
	bool IsNew(Call& call, const std::string& id);
	// A field with sums for CountNew.
	Json ReadSums(const Call& call, std::string_view field);
	// What the player gets for the sum in a report: {"score": 12, "parts": {"17": 3, "18": 4, "19": 5}} without the parts that have
	// arrived before.
	int CountNew(Call& call, const Json& sum);
}
