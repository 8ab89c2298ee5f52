/*
 * Lists the current restaurant's levels on an arc, inside a panel that slides up and down. The
 * panel rises in two steps and refreshes the list between them, so the list follows whichever
 * restaurant is current by then.
 */
#include "game/spare/PopupChooseLevel.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ListView.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/PlayedLevel.h"
#include "game/map/screens/ItemLevel.h"

#include <algorithm>
#include <cmath>

REGISTER(ScrollPopupChooseLevel)
REGISTER(PopupChooseLevel)

// --- the levels ---

void ScrollPopupChooseLevel::OnStart() {
	Base::OnStart();
	ScrollToIndex(DataManager::Instance()->GetRestaurantLevels(PlayedLevel::CurrentRestaurant));
}

void ScrollPopupChooseLevel::OnChangeRestaurant() {
	// Reloaded before scrolling, as the new restaurant may have another number of levels.
	Reload();
	ScrollToIndex(DataManager::Instance()->GetRestaurantLevels(PlayedLevel::CurrentRestaurant));
}

int ScrollPopupChooseLevel::CountLevels() const {
	return APIItemMapSupport::GetMaxLevelRestaurant(PlayedLevel::CurrentRestaurant);
}

void ScrollPopupChooseLevel::InitItem(Node* item, int index) {
	item->Get<ItemLevel>()->InitData(index);
}

void ScrollPopupChooseLevel::ShowScale(Node* item, float scale, float distance) {
	constexpr float RADIUS = 800;
	constexpr float DEPTH = 950;
	auto* level = item->Get<ItemLevel>();
	// Without the clamp, a cell further than 800 from the middle would put a negative number under
	// the root below.
	float side = std::clamp(distance / RADIUS, -1.f, 1.f);
	level->objRoot->SetLocalScale({scale, scale, 1});
	// The height follows a circle: -150 in the middle, -310 at a distance of 480, and -950 from
	// 800 on.
	level->objRoot->SetLocalPosition({level->objRoot->GetLocalPosition().x, std::sqrt(1 - side * side) * RADIUS - DEPTH, 0});
	level->SetTextLevel(scale);
}

// --- the panel ---

void PopupChooseLevel::ShowPopupChooseLevel() {
	node->SetActive(true);
	// A hide still running would pull the node down against the rise.
	tweentHide.Kill();
	tweentShow = Tween::MoveLocal(node, {0, 100, 0}, 0.8f).OnComplete(this, &PopupChooseLevel::OnShown);
}

void PopupChooseLevel::OnShown() {
	levels->OnChangeRestaurant();
	// The same field holds both steps of the rise, so hiding can stop whichever is running.
	tweentShow = Tween::MoveLocal(node, {0, 370, 0}, 1);
}

void PopupChooseLevel::HidePopupChooseLevel() {
	tweentShow.Kill();
	// The panel is only lowered to 70 and its node stays active.
	tweentHide = Tween::MoveLocal(node, {0, 70, 0}, 1);
}
