#include "game/map/screens/NextRestaurant.h"

#include "engine/core/Node.h"
#include "engine/device/Device.h"
#include "engine/ui/Button.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/services/EmailGiftCodeManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/texts/Translations.h"

std::string NextRestaurant::GetName() {
	const std::string name = "REST_NAME_" + std::to_string(APIItemMapSupport::GetLastRestaurant() + 1);
	return Translations::Exists(name) ? name : "";
}

static void AskForEmail() {
	PopupManager::OpenPopupWindows(EmailGiftCodeManager::IsEmailInputed() ? UIConstants::UIEmailChange : UIConstants::UIEmailGift);
}

static void InitLink(const Ref<Button>& button, const std::string& link) {
	button->node->SetActive(!link.empty());
	button->onClick.Add(Action<>([link] { Device::Open(link); }));
}

void NextRestaurant::InitButtons(const Ref<Button>& btnEmail, const Ref<Button>& btnFace, const Ref<Button>& btnInstagram) {
	btnEmail->node->SetActive(EmailGiftCodeManager::IsEnabled());
	btnEmail->onClick.Add(AskForEmail);
	InitLink(btnFace, GameConfigManager::GetGlobal().link_face);
	InitLink(btnInstagram, GameConfigManager::GetGlobal().link_instagram);
}
