#include "game/contests/screens/ButtonLeader.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/APIItemMapSupport.h"
#include "game/map/ContestHelpers.h"

REGISTER(ButtonLeader)

void ButtonLeader::SetChosen(bool isChosen) {
	tabChoose->SetActive(isChosen);
	tabHide->SetActive(!isChosen);
}

void ButtonLeader::SetRestaurant(int resID) {
	node->SetActive(resID > 0);
	if (resID > 0) {
		ContestHelpers::LoadRestaurantPicture(resID, {this, [this](Sprite* picture) { iconRes->SetSprite(picture); }});
		lockRoot->SetActive(!APIItemMapSupport::RestCanPlayNow(resID));
		txtName->SetText(APIItemMapSupport::GetNameRestI18(resID));
	}
}
