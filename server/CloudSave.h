#pragma once

#include "server/Call.h"

// The progress that the games mirror here, document by document. WhoseProgress says which push may replace what is here.
namespace Server::CloudSave {
	// {"device": who wrote it last, "time": when, "grown": from which changes, as a Growth}; null as long as there is none.
	Json Find(Call& call, int player);
	// All documents, as the game reads them: {"cr_i": "{\"pg\":12}"}
	std::string GetDocuments(Call& call, int player);
}
