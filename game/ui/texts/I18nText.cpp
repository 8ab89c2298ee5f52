#include "game/ui/texts/I18nText.h"

#include "engine/core/Node.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/I18nExtension.h"
#include "game/ui/texts/Translations.h"

REGISTER(I18nText)

// Code may have given the label another text before it is seen for the first time.
void I18nText::OnCreate() {
	if (!node->Get<TranslatedLabel>()) {
		I18nExtension::SetTextI18n(node->Get<Text>(), key, ListToDict(i18n_params));
	}
}

std::map<std::string, std::string> I18nText::ListToDict(const std::vector<KeyValueObj>& i18n_params) {
	std::map<std::string, std::string> values;
	for (const KeyValueObj& param : i18n_params) {
		values[param.key] = param.value;
	}
	return values;
}
