#pragma once

#include "engine/values/Color.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Letters that look the same, or one sprite that stands between letters.
struct TextRun {
	std::u32string letters;
	std::string sprite; // "ui/coin"
	bool isBold = false;
	bool isItalic = false;
	float size = 1;     // times that of the whole text
	std::optional<Color> color;
	std::optional<Color> outlineColor;
};

using ColorNames = std::map<std::string, Color>;

// Cuts a text at its tags: <b>, <i>, <color=#RRGGBB>, <color=green>, <outline=#RRGGBB>, <size=N>, <size=80%> and
// <sprite=ui/coin>; <lt> is a plain "<". Anything else between angle brackets is part of the text. Only for Fonts.
std::vector<TextRun> ParseRichText(std::string_view text, float size, const ColorNames& names);

// For what players typed, such as a name, within a text that has tags: shown as it was typed.
std::string EscapeTags(std::string_view text);
