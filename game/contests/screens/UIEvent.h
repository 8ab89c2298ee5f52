#pragma once

#include "engine/values/Color.h"
#include "game/foundation/OfPlayer.h"
#include "game/ui/popups/UIPopWindows.h"

#include <vector>

class Button;
class ItemRestaurant;
class Text;
class UIHelper;

// The weekly event's window: its three restaurants, and who is best there. Play leads to the goal of the chosen one's level
// without end.
class UIEvent : public UIPopWindows {
public:
	static inline Ref<UIEvent> Instance; // the one that is open
	static inline OfPlayer<int> lastPlayRestIndex; // the place of the restaurant that was played last

	// Asks for the scores anew, and shows them.
	void FetchDataRuntime();
	void FocusLastRestPlayed();
	// Chooses a restaurant by its place in the event's list.
	void OnClickButtonRes(int position);
	// Follows when the player closes the window. onHideCallBack would also follow when Play leads on.
	void SetCustomHideCallBack(Action<> callback) { customHideCallBack = std::move(callback); }

	void OnShow() override;
	void OnClickBtnClose() override;

	// A restaurant's labels.
	Color textColor_Normal;
	Color textColor_Choose;
	Color textColor_Value_Normal;
	Color textColor_Value_Choose;

protected:
	void OnEnable() override;
	void OnStart() override;

private:
	void Choose(int position);
	void ShowRestaurants();
	void AskForLeaders();
	Routine CountDown();
	void OnClickBtnLeader();
	void OnClickBtnPlay();
	void OnClickBtnTutorial();

	int indexResChoose = 0;
	int idResChoose = 1;
	Action<> customHideCallBack;

	std::vector<Ref<ItemRestaurant>> _listRestaurant;
	std::vector<Ref<Button>> btnRes;
	Ref<Button> btnLeader;
	Ref<Button> btnPlay;
	Ref<Button> btnHelp;
	Ref<Button> btnTutorial;
	Ref<Text> txtTimeRemaining;
	Ref<Node> objTut;
	Ref<UIHelper> objEventInfor;

	COMPONENT(UIEvent, UIPopWindows, textColor_Normal, textColor_Choose, textColor_Value_Normal, textColor_Value_Choose, _listRestaurant, btnRes, btnLeader,
		btnPlay, btnHelp, btnTutorial, txtTimeRemaining, objTut, objEventInfor)
};
