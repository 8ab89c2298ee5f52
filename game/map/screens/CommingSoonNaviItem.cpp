#include "game/map/screens/CommingSoonNaviItem.h"

#include "engine/device/Device.h"
#include "engine/drawing/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/map/APIItemMapSupport.h"
#include "game/map/screens/KnownPopups.h"
#include "game/map/screens/UINavigation.h"
#include "game/services/EmailGiftCodeManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"
#include "game/ui/texts/Translations.h"

REGISTER(CommingSoonNaviItem)

static const char* GetEmailPopup() {
	return EmailGiftCodeManager::IsEmailInputed() ? UIConstants::UIEmailChange : UIConstants::UIEmailGift;
}

void CommingSoonNaviItem::OnStart() {
	if (UINavigation* list = UINavigation::Instance()) {
		root->SetLocalScale(list->itemScale);
	}
	std::string next = std::to_string(APIItemMapSupport::GetLastRestaurant() + 1);
	std::string name = "REST_NAME_" + next;
	I18nExtension::SetTextI18n(txtRestName, Translations::Exists(name) ? name : "UINavigation/Next");
	if (Sprite* picture = Atlas::Get("map")->Find("soon_" + next)) {
		view->SetSprite(picture);
	}
	btnEmail->onClick.Add(this, &CommingSoonNaviItem::OnClickBtnEmail);
	btnFace->onClick.Add(this, &CommingSoonNaviItem::OnClickBtnFace);
	btnInstagram->onClick.Add(this, &CommingSoonNaviItem::OnClickBtnInstagram);
	btnEmail->node->SetActive(KnownPopups::Contains(GetEmailPopup()));
	btnFace->node->SetActive(!GameConfigManager::GetGlobal().link_face.empty());
	btnInstagram->node->SetActive(!GameConfigManager::GetGlobal().link_instagram.empty());
	if (!btnEmail->node->IsActive()) { // two stand side by side
		Node* lower = btnInstagram->node->GetParent();
		btnInstagram->node->SetParent(btnFace->node->GetParent(), false);
		lower->SetActive(false);
	}
	bool hasButton = btnEmail->node->IsActive() || btnFace->node->IsActive() || btnInstagram->node->IsActive();
	txtFollow->SetActive(hasButton);
	txtSoon->SetActive(!hasButton);
}

void CommingSoonNaviItem::OnClickBtnEmail() {
	AudioManager::PlaySoundBtn();
	PopupManager::OpenPopupWindows(GetEmailPopup());
}

void CommingSoonNaviItem::OnClickBtnFace() {
	AudioManager::PlaySoundBtn();
	Device::Open(GameConfigManager::GetGlobal().link_face);
}

void CommingSoonNaviItem::OnClickBtnInstagram() {
	AudioManager::PlaySoundBtn();
	Device::Open(GameConfigManager::GetGlobal().link_instagram);
}
