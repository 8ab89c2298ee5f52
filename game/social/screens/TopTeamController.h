#pragma once

#include "engine/values/Color.h"
#include "game/social/screens/SocialTabController.h"

class Button;
class Sprite;
class Text;
class TopCountryController;
class TopGlobalController;

// The tab with the best teams, in the world and in the player's country.
class TopTeamController : public SocialTabController {
public:
	void Init() override;

protected:
	void OnStart() override;

private:
	void ShowList(bool isGlobal);
	void OnClickBtnGlobal() { ShowList(true); }
	void OnClickBtnCountry() { ShowList(false); }
	void OnClickBtnSearch();

	Ref<TopGlobalController> topGlobalCtrl;
	Ref<TopCountryController> topCountryCtrl;
	Ref<Button> btnGlobal;
	Ref<Button> btnCountry;
	Ref<Button> btnSearch;
	Ref<Text> txtGlobal;
	Ref<Text> txtCountry;
	Ref<Sprite> spriteBtnSelect;
	Ref<Sprite> spriteBtnDis;
	Color txtButtonTabColor_Select = {1, 1, 1, 1};
	Color txtButtonTabColor_UnSelect = {1, 1, 1, 1};

	COMPONENT(TopTeamController, SocialTabController, topGlobalCtrl, topCountryCtrl, btnGlobal, btnCountry, btnSearch, txtGlobal, txtCountry, spriteBtnSelect,
		spriteBtnDis, txtButtonTabColor_Select, txtButtonTabColor_UnSelect)
};
