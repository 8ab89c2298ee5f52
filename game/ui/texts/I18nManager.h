#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <map>
#include <string>

class Text;

// The player's language. Screens use the short forms of I18nExtension.
// Its operations work before the manager exists, too: the first screens need texts.
class I18nManager : public SingletonPersistent<I18nManager> {
public:
	// Gives the label the term's translation, now and after each change of the language. Values given earlier stay.
	// A text that is no term is shown as it stands. disableBestFit: the text keeps its size even where it is too long.
	static void SetLabelTerm(Text* label, const std::string& newTerm, const std::map<std::string, std::string>& paramValues = {},
		bool disableBestFit = false);
	static std::string GetTextI18n(const std::string& term, const std::map<std::string, std::string>& paramValues = {});
	static bool CheckTermExist(const std::string& term);

	// "English"
	static std::string GetCurrentLanguage();
	// Labels change at once.
	static void ChangeLanguage(const std::string& NewLanguage);

	COMPONENT(I18nManager, SingletonPersistent<I18nManager>)
};
