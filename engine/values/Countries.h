#pragma once

#include <string>

namespace Countries {
	// The name of a country in another language. Both are given by their English names: "Spain" in "Spanish" is "España". An
	// unknown country stays as it is.
	std::string Translate(const std::string& country, const std::string& language);
}
