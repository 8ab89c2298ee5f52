#include "engine/ui/Text.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/PlayedLevel.h"
#include "game/ui/popups/UIPopWindows.h"

// A popup with levels of the current restaurant, whose name it bears. Nothing opens it yet.
class PopupSelectLevel : public UIPopWindows {
	Ref<Text> txtNameRestaurant;
	COMPONENT(PopupSelectLevel, UIPopWindows, txtNameRestaurant)

protected:
	void UpdateUI() override { txtNameRestaurant->SetText(APIItemMapSupport::GetNameRestI18(PlayedLevel::CurrentRestaurant)); }
};
REGISTER(PopupSelectLevel)

// The same with the stages of one level, opened from there.
class PopupReplayLevel : public PopupSelectLevel {
	COMPONENT(PopupReplayLevel, PopupSelectLevel)
};
REGISTER(PopupReplayLevel)
