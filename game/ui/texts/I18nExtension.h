#pragma once

#include <map>
#include <string>

class Text;

// The player's language. A term without a translation is shown as it stands, so that plain texts may be given too.
// "{[LEVEL]}" in a translation is the place of the value LEVEL.
namespace I18nExtension {
	// The label follows later changes of the language. With disableBestFit its text never shrinks to fit.
	void SetTextI18n(Text* label, const std::string& key, const std::map<std::string, std::string>& paramValues = {}, bool disableBestFit = false);
	std::string GetTextI18n(const std::string& term, const std::map<std::string, std::string>& paramValues = {});
	// For what can be a lot: "12,400", or "12 400" in Spanish.
	std::string GroupDigits(int number);
}
