#include "game/online/TeamData.h"

#include "game/ui/texts/I18nExtension.h"

// --- nothing calls these yet ---

std::string TeamData::GetMsg() const {
	return msg.empty() ? I18nExtension::GetTextI18n("Social/invite_message_default") : msg;
}
