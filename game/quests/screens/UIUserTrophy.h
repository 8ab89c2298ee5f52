#pragma once

#include "game/contests/TableTrophy.h"
#include "game/ui/popups/UIPopWindows.h"

class Image;
class ListRow;
class ListView;
class TrophyRestItem;

// The player, and the cabinet of trophies: those won in the restaurant that is chosen, and shadows of the others.
class UIUserTrophy : public UIPopWindows {
public:
	static inline Ref<UIUserTrophy> Instance; // while it is open

	void OnShow() override;

	// --- for its rows ---
	// From the atlas of trophies and restaurants; null when there is none.
	static Sprite* FindSprite(const std::string& name);
	void OnSelect(TrophyRestItem* item);
	void InitScrollTrophy(int resId);
	// Tells of a trophy, above that place.
	void ShowPopupInfor(const std::string& content, Vector3 place);
	void HidePopupInfor();

protected:
	void OnStart() override;

private:
	void LoadPlayerData();
	void InitScrollRest();
	void SetUpScrollTrophy();
	ListRow* OnGetRestaurant(ListView* list, int index);
	ListRow* OnGetRow(ListView* list, int index);
	void SnapTo(int step);

	void OnClickButtonChange();
	void OnClickButtonShare();
	void OnClickBtnInvite();

	int currentResId = 0;
	Json dataTrophy; // of the restaurant that is shown
	std::vector<ModelTrophy> modelTrophy;

	Ref<Image> imgAvatar;
	Ref<Image> imgTeamAvatar;
	Ref<Text> txtPlayerName;
	Ref<Text> txtUserId;
	Ref<Text> txtTeamName;
	Ref<Button> btnChange;
	Ref<Button> btnShare;
	Ref<Button> btnInvite;
	Ref<Button> btnRestPrevious;
	Ref<Button> btnRestNext;
	Ref<ListView> scrollRest;
	Ref<ListView> scrollTrophy;
	Ref<Node> popupInfor;
	Ref<Text> txtInfor;
	COMPONENT(UIUserTrophy, UIPopWindows, imgAvatar, imgTeamAvatar, txtPlayerName, txtUserId, txtTeamName, btnChange, btnShare, btnInvite, btnRestPrevious,
		btnRestNext, scrollRest, scrollTrophy, popupInfor, txtInfor)
};
