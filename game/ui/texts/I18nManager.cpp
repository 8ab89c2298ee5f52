#include "game/ui/texts/I18nManager.h"

#include "engine/ui/Text.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/ui/texts/I18nExtension.h"
#include "game/ui/texts/Translations.h"

REGISTER(I18nManager)

void I18nManager::SetLabelTerm(Text* label, const std::string& newTerm, const std::map<std::string, std::string>& paramValues, bool disableBestFit) {
	if (!label) {
		return;
	}
	auto* translated = label->node->Get<TranslatedLabel>();
	if (!CheckTermExist(newTerm)) {
		if (translated) {
			translated->term.clear();
			translated->AllowBestFit(true);
		}
		label->SetText(newTerm);
		return;
	}
	if (!translated) {
		translated = label->node->Add<TranslatedLabel>();
	}
	translated->AllowBestFit(!disableBestFit);
	translated->term = newTerm;
	for (const auto& [name, value] : paramValues) {
		translated->values[name] = value;
	}
	translated->Show();
}

std::string I18nManager::GetTextI18n(const std::string& term, const std::map<std::string, std::string>& paramValues) {
	std::string text = Translations::Get(term);
	if (text.empty()) {
		return term;
	}
	for (const auto& [name, value] : paramValues) {
		text = Strings::Replace(text, "{[" + name + "]}", value);
	}
	return text;
}

bool I18nManager::CheckTermExist(const std::string& term) {
	return !term.empty() && Translations::Exists(term);
}

std::string I18nManager::GetCurrentLanguage() {
	return Translations::GetLanguage();
}

void I18nManager::ChangeLanguage(const std::string& NewLanguage) {
	Translations::SetLanguage(NewLanguage);
}

// --- short forms ---

void I18nExtension::SetTextI18n(Text* label, const std::string& key, const std::map<std::string, std::string>& paramValues, bool disableBestFit) {
	I18nManager::SetLabelTerm(label, key, paramValues, disableBestFit);
}

std::string I18nExtension::GetTextI18n(const std::string& term, const std::map<std::string, std::string>& paramValues) {
	return I18nManager::GetTextI18n(term, paramValues);
}

std::string I18nExtension::GroupDigits(int number) {
	return Strings::Replace(ToText(number, "N0"), ",", GetTextI18n("digit_groups"));
}
