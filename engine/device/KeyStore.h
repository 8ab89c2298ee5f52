#pragma once

#include <string>
#include <string_view>

// Keeps secrets from whoever gets hold of the game's files, in a backup for one. A phone has a key store for that; here a
// random key lies in a file of its own, which only its owner may read.
namespace KeyStore {
	// The text in a form that may stand in any file. An empty one stays empty.
	std::string Lock(std::string_view secret);
	// The text again; empty when it is damaged or was locked with another key.
	std::string Unlock(std::string_view locked);
}
