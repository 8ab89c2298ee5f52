#include "game/map/screens/UIPopupComingSoon.h"

#include "game/map/screens/NextRestaurant.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(UIPopupComingSoon)

void UIPopupComingSoon::OnStart() {
	Base::OnStart();
	for (size_t page = 0; page < btnNexts.size(); page++) {
		if (page + 1 < btnNexts.size()) {
			btnNexts[page]->onClick.Add({this, [this, page] { ShowPopup(page + 1); }});
		} else {
			btnNexts[page]->onClick.Add(this, &UIPopupComingSoon::OnCloseClick);
		}
	}
	NextRestaurant::InitButtons(btnEmail, btnFace, btnInstagram);
}

void UIPopupComingSoon::InitRestName() {
	const std::string name = NextRestaurant::GetName();
	if (name.empty()) {
		I18nExtension::SetTextI18n(txtRestName, "UIPopupComingSoon/Secret");
	} else {
		txtRestName->SetText("“" + I18nExtension::GetTextI18n(name) + "”");
	}
}

void UIPopupComingSoon::ShowPopup(size_t id) {
	for (size_t page = 0; page < popups.size(); page++) {
		popups[page]->SetActive(page == id);
	}
}
