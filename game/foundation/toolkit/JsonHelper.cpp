#include "game/foundation/toolkit/JsonHelper.h"

std::string JsonHelper::FixJson(std::string_view text) {
	return text.starts_with('{') ? std::string(text) : "{\"v\":" + std::string(text) + "}";
}
