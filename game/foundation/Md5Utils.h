#pragma once

#include <string>
#include <string_view>

// MD5 as text: names of cached files, and the seal on a team's points.
namespace Md5Utils {
	// 32 lower-case hexadecimal digits. Each UTF-16 unit that isn't ASCII counts as "?".
	std::string CreateMD5Hash(std::string_view text);
}
