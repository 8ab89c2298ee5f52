#pragma once

#include <string>

namespace Countries {
	// What speakers of the language call a country. Both are told by their English names: "Spain" in "Spanish" is "España". One that
	// nobody knows stays as it is.
	std::string Translate(const std::string& country, const std::string& language);
}
