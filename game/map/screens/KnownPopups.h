#pragma once

#include <string>

// Features open popups by their paths, whether the game has them or not. Who waits for one to close asks here first.
namespace KnownPopups {
	bool Contains(const std::string& popupName);
}
