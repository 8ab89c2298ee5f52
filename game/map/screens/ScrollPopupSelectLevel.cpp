#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ListView.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/PlayedLevel.h"
#include "game/map/screens/ItemLevel.h"
#include "game/map/screens/ItemLevelReplay.h"
#include "game/map/screens/ScrollPopupLevel.h"

// All levels of the current restaurant.
class ScrollPopupSelectLevel : public ScrollPopupLevel {
	COMPONENT(ScrollPopupSelectLevel, ScrollPopupLevel)

protected:
	int CountLevels() const override { return APIItemMapSupport::GetMaxLevelRestaurant(PlayedLevel::CurrentRestaurant); }
	void InitItem(Node* item, int index) override { item->Get<ItemLevel>()->InitData(index); }
	void ShowScale(Node* item, float scale, float) override {
		auto* level = item->Get<ItemLevel>();
		level->objRoot->SetLocalScale({scale, scale, 1});
		level->SetTextLevel(scale);
	}
};
REGISTER(ScrollPopupSelectLevel)

// The stages of the level that the player has chosen.
class ScrollPopupReplayLevel : public ScrollPopupLevel {
	COMPONENT(ScrollPopupReplayLevel, ScrollPopupLevel)

protected:
	void OnStart() override {
		Base::OnStart();
		ScrollToIndex(1);
	}
	int CountLevels() const override { return APIItemMapSupport::GetMaxStageRestaurant(PlayedLevel::CurrentRestaurant); }
	void InitItem(Node* item, int index) override { item->Get<ItemLevelReplay>()->InitDataReplay(index); }
	void ShowScale(Node* item, float scale, float) override {
		auto* level = item->Get<ItemLevelReplay>();
		level->objRoot->SetLocalScale({scale, scale, 1});
		level->OnChangeBgItem(scale);
	}
};
REGISTER(ScrollPopupReplayLevel)
