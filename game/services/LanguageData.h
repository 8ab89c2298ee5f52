#pragma once

#include "engine/core/Members.h"

#include <string>

// A language that the player can choose.
struct LanguageData {
	int id = 0;
	std::string name;    // what I18nManager.ChangeLanguage takes
	std::string display; // the text key of its label
	std::string icon;    // the flag's sprite; empty: named after the text key
	RECORD(id, name, display, icon)
};
