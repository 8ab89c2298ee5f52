#pragma once

#include "server/Call.h"

// The progress that the games mirror here, document by document. Whoever restores a player's progress by hand changes the
// documents and sets is_changed: the game then takes them at its next login. The player's other phones take them, too, once that
// game has pushed them, as they do with what a letter from support has set: what they have themselves doesn't count.
namespace Server::CloudSave {
	// {"device": who wrote it last, "time", "seen", "count", "set_time", "is_changed", "told"}; null as long as there is none.
	Json Find(Call& call, int player);
	// Whether it grew from the progress of this device. A game knows the time of the last push whose answer it got.
	bool IsOf(const Call& call, const Json& save, const std::string& device, const std::string& time);
	// All documents, as the game reads them: {"cr_i": "{\"pg\":12}"}
	std::string GetDocuments(Call& call, int player);
	// The game is told to take the changed save, in the answer that brings this token. A push with the token proves that it
	// arrived.
	void SetTold(Call& call, int player, const std::string& token);
}
