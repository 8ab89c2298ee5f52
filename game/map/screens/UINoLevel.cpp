#include "game/map/screens/UINoLevel.h"

#include "game/data/APIItemMapSupport.h"
#include "game/map/screens/UINavigation.h"

REGISTER(UINoLevel)

void UINoLevel::OnStart() {
	btnNavigation->onClick.Add(this, &UINoLevel::OnClickBtnNavi);
	btnOk->onClick.Add(this, &UINoLevel::OnClickBtnClose);
}

void UINoLevel::OnClickBtnNavi() {
	UINavigation::OpenAt(APIItemMapSupport::GetIndexResById(APIItemMapSupport::GetMapToScroll()));
	OnClickBtnClose();
}
