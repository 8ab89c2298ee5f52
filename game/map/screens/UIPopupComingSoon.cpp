#include "game/map/screens/UIPopupComingSoon.h"

#include "game/map/screens/NextRestaurant.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

REGISTER(UIPopupComingSoon)

void UIPopupComingSoon::OnStart() {
	Base::OnStart();
	NextRestaurant::InitButtons(btnEmail, btnFace, btnInstagram);
	LeaveOutEmptyPages();
	for (size_t page = 0; page < btnNexts.size(); page++) {
		if (page + 1 < btnNexts.size()) {
			btnNexts[page]->onClick.Add({this, [this, page] { ShowPopup(page + 1); }});
		} else {
			btnNexts[page]->onClick.Add(this, &UIPopupComingSoon::OnCloseClick);
		}
	}
}

// A page whose ways to hear of the restaurant are all hidden is left out: of its buttons, only the one to the next page can be seen.
// Others have no more than that one from the beginning.
void UIPopupComingSoon::LeaveOutEmptyPages() {
	for (size_t page = popups.size(); page-- > 0;) {
		const std::vector<Node*>& ways = btnNexts[page]->node->GetParent()->GetChildren();
		bool isEmpty = ways.size() > 1 && std::ranges::count_if(ways, [](const Node* way) { return way->IsActive(); }) == 1;
		if (!isEmpty) {
			continue;
		}
		for (const Ref<Node>& any : popups) {
			any->Find("dots")->GetChildren()[page]->SetActive(false);
		}
		popups.erase(popups.begin() + ptrdiff_t(page));
		btnNexts.erase(btnNexts.begin() + ptrdiff_t(page));
	}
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
