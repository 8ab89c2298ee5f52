#include "game/map/screens/MapItem.h"

#include "engine/core/Node.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/PlayedLevel.h"
#include "game/foundation/Logger.h"
#include "game/map/screens/ScrollSnapRect.h"
#include "game/map/screens/UINavigation.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/map/screens/WorldMapController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(MapItem)

void MapItem::OnEnable() {
	WorldMapController::onMapChangeEvent.Add(this, &MapItem::Refresh);
}

void MapItem::OnStart() {
	for (Button* button : {building.Get(), pin.Get()}) {
		button->onClick.Add(this, &MapItem::OnPointerClick);
	}
	Refresh();
	Logger::Instance()->Debug<MapItem>(isUnlock ? "Map {0} is unlock" : "Map {0} is lock", Id);
}

void MapItem::OnDisable() {
	WorldMapController::onMapChangeEvent.Remove(this, &MapItem::Refresh);
}

// The restaurant may open while its page is shown.
void MapItem::Refresh() {
	isUnlock = GameUtils::IsRestaurantUnLocked(Id);
	isFurthest = isUnlock && Id == APIItemMapSupport::GetLastRestCanPlayNow();
	IconLock->SetActive(!isUnlock);
}

// The hand points while the list of levels is closed.
void MapItem::OnUpdate() {
	UISelectLevel* levels = UISelectLevel::Instance();
	bool isPointing = isFurthest && levels && levels->IsHidden();
	if (isPointing && !handObj) {
		handObj = Template::Make("Prefabs/Hand", pin->node);
	}
	if (handObj && handObj->IsActive() != isPointing) {
		handObj->SetActive(isPointing);
	}
}

void MapItem::OnPointerClick() {
	Logger::Instance()->Debug<MapItem>("OnPointerClick Id={0}", Id);
	if (!isUnlock) {
		return;
	}
	AudioManager::PlaySoundBtn();
	if (APIItemMapSupport::RestCanPlayNow(Id)) {
		// While pages move, this one may be seen beside the page that is about to settle.
		WorldMapController::Instance()->GetPager()->GlideTo(APIItemMapSupport::GetIndexResById(Id) - 1);
		if (Id == PlayedLevel::CurrentRestaurant) { // the page stays, but its list begins anew, too
			WorldMapController::RaiseMapChangeEvent(Id);
		}
		UISelectLevel::Instance()->Show();
	} else if (!PopupManager::IsActivePopup(UIConstants::UINavigation)) {
		UINavigation::OpenAt(APIItemMapSupport::GetIndexResById(Id));
	}
}
