#include "game/social/screens/TopTeamController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/social/screens/SocialController.h"
#include "game/social/screens/TeamTexts.h"
#include "game/social/screens/TopTeamList.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/ways/UIUtils.Social.h"

REGISTER(TopTeamController)

void TopTeamController::OnStart() {
	btnGlobal->onClick.Add(this, &TopTeamController::OnClickBtnGlobal);
	btnCountry->onClick.Add(this, &TopTeamController::OnClickBtnCountry);
	btnSearch->onClick.Add(this, &TopTeamController::OnClickBtnSearch);
	txtCountry->SetText(TeamTexts::GetCountry());
}

void TopTeamController::Init() {
	ShowList(true);
}

void TopTeamController::ShowList(bool isGlobal) {
	auto show = [this](Ref<Button> button, Ref<Text> text, bool isChosen) {
		button->SetInteractable(!isChosen);
		button->GetPicture()->SetSprite(isChosen ? spriteBtnSelect : spriteBtnDis);
		text->SetColor(isChosen ? txtButtonTabColor_Select : txtButtonTabColor_UnSelect);
	};
	show(btnGlobal, txtGlobal, isGlobal);
	show(btnCountry, txtCountry, !isGlobal);
	topGlobalCtrl->node->SetActive(isGlobal);
	topCountryCtrl->node->SetActive(!isGlobal);
	if (isGlobal) {
		topGlobalCtrl->Init();
	} else {
		topCountryCtrl->Init();
	}
}

void TopTeamController::OnClickBtnSearch() {
	SocialController::HideBack();
	PopupManager::OpenPopupWindows(UIConstants::UITeamSearch, {.onHideCallBack = [] { UIUtils::OpenSocial(SOCIAL_TAB::TOP_TEAM); }});
}
