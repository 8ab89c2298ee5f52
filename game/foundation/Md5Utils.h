#pragma once

#include <string>
#include <string_view>

// Names of cached files and bundles.
namespace Md5Utils {
	// 32 lower-case hexadecimal digits. Everything that isn't ASCII counts as "?", as in the names that servers and older
	// versions of the game use.
	std::string CreateMD5Hash(std::string_view text);
}
