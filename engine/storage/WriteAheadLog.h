#pragma once

#include <string>

// Looks at what SQLite appends to beside a database: all that a killed game wrote last. SQLite plays it up to the first
// piece whose running checksum is wrong and forgets the rest without a word. For Preferences.
namespace WriteAheadLog {
	// Whether there is garbage in it. Where it ends too early nobody can tell: so does that of a game that was killed within
	// a write.
	bool IsDamaged(const std::string& path);
}
