#pragma once

#include "engine/storage/Json.h"

#include <string>
#include <string_view>

// Turns text from a web form or address into plain letters: "Anna%20B." is "Anna B.".
std::string DecodeWebText(std::string_view text);
// The fields of a form, or of a link behind its question mark: "name=Anna%20B.&age=7" as an object of texts. Broken UTF-8 becomes U+FFFD.
Json ReadWebForm(std::string_view text);
