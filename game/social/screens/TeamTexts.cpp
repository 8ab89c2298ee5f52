#include "game/social/screens/TeamTexts.h"

#include "engine/ui/Button.h"
#include "engine/values/Countries.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/GameUtils.Texts.h"
#include "game/social/SocialManager.h"
#include "game/social/TEAM_TYPE.h"
#include "game/social/TableSocial.h"
#include "game/ui/screens/TipText.h"
#include "game/ui/texts/I18nExtension.h"
#include "game/ui/texts/I18nManager.h"

std::string TeamTexts::GetMembers(int count) {
	return std::to_string(count) + "/" + std::to_string(TableSocial::GetRules().totalMemberInTeam);
}

std::string TeamTexts::GetType(int type) {
	return I18nExtension::GetTextI18n(type == int(TEAM_TYPE::CLOSED) ? "Social/TEAM_TYPE_PRIVATE" : "Social/TEAM_TYPE_PUBLIC");
}

std::string TeamTexts::GetCountry() {
	return Countries::Translate(DataLoginUtils::GetPlayerCountry(), I18nManager::GetCurrentLanguage());
}

// Translates a text such as "5 minutes ago": its key is "minutes ago".
std::string TeamTexts::GetAge(DateTime time) {
	const std::string age = GameUtils::TimeAgo2(time);
	const size_t digits = age.find_first_not_of("0123456789");
	return I18nExtension::GetTextI18n(age.substr(digits == 0 ? 0 : digits + 1), {{"COUNT", age.substr(0, digits)}});
}

void TeamTexts::Refuse(Button* button, const std::string& key) {
	button->SetInteractable(false);
	TipText::Create(button->node, TipDirection::Up, key, {.onEnd = {button, [button] { button->SetInteractable(true); }}});
}

void TeamTexts::TellAsked(Node* place) {
	if (std::exchange(SocialManager::needShowNotify, false)) {
		TipText::Create(place, TipDirection::Up, "Social/request_to_close_team_sent", {.textWidth = 400, .timeFly = 2});
	}
}
