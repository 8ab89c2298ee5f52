#pragma once

#include "engine/core/Component.h"

#include <map>
#include <string>

// The texts of the game in each language, by their terms. content/resources/Text/<language> has a file for each feature.
// The player's choice is remembered; at first it is the device's language or else English.
namespace Translations {
	// In the current language; empty when it has none.
	const std::string& Get(const std::string& term);
	// Whether the term has a text, if only in English.
	bool Exists(const std::string& term);
	// Sets texts that come without a new game, such as a new restaurant's name, in place of those that were set before. They count
	// only for terms that the game itself lacks.
	void SetLater(std::map<std::string, std::string> terms);

	const std::string& GetLanguage();
	// Brings all labels up to date. A language without texts is logged and changes nothing.
	void SetLanguage(const std::string& name);
}

// Keeps the label beside it in the current language. Added by I18nManager.
class TranslatedLabel : public Component {
public:
	std::string term; // empty: somebody else sets the text
	std::map<std::string, std::string> values;

	void Show();
	// Where the template lets the text shrink to fit, this can forbid it for a time.
	void AllowBestFit(bool isAllowed);

private:
	bool isBestFitForbidden = false;

	COMPONENT(TranslatedLabel, Component, term, values, isBestFitForbidden)
};
