#include "game/tour/screens/WorldTourChildItem.h"

#include "engine/drawing/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/DownloadUtils.h"
#include "game/data/ResourceManager.h"
#include "game/tour/WorldTourManager.h"
#include "game/tour/screens/TourMessage.h"
#include "game/tour/screens/WorldTourLevelItem.h"

REGISTER(WorldTourChildItem)

void WorldTourChildItem::OnCreate() {
	btnChoose->onClick.Add(this, &WorldTourChildItem::OnClickBtnChoose);
	btnChooseUnLock->onClick.Add(this, &WorldTourChildItem::OnClickBtnChooseUnLock);
}

void WorldTourChildItem::Init(const WorldTourResData& restaurant) {
	data = restaurant;
	txtRest->SetText(APIItemMapSupport::GetNameRestI18(data.rest_id));
	if (!data.IsOpen()) {
		OnLock();
		return;
	}
	OnUnLock();
	for (size_t i = 0; i < levelItems.size() && i < data.levels.size(); i++) {
		levelItems[i]->Init({}, data.levels[i], this);
		levelItems[i]->UpdateLevelButtonBG();
	}
}

void WorldTourChildItem::OnLock() {
	lockRoot->SetActive(true);
	unlockRoot->SetActive(false);
	const int stars = WorldTourManager::GetTotalStars();
	txtRequireStar->SetText(std::to_string(stars) + "/" + std::to_string(data.require_star));
	txtKey->SetText(std::to_string(DataManager::Instance()->GetRestaurantKeys(data.rest_id)) + "/"
		+ std::to_string(APIItemMapSupport::GetKeyRequireToUnlockRest(data.rest_id)));
	imgCup->SetSprite(stars < data.require_star ? cupDis : cupEnable);
	if (Sprite* picture = ResourceManager::LoadEventSprite("res" + std::to_string(data.rest_id))) {
		imgRestLock->SetSprite(picture);
	}
}

void WorldTourChildItem::OnUnLock() {
	LoadAvatarRest();
	lockRoot->SetActive(false);
	unlockRoot->SetActive(true);
	imgCup->SetSprite(cupEnable);
}

// Shows the restaurant's view, or without one its picture on the map.
void WorldTourChildItem::LoadAvatarRest() {
	const int rest_id = data.rest_id;
	imgRest->SetSprite(iconRestDefault);
	const std::string url = APIItemMapSupport::GetUrlAvatarMap(rest_id);
	if (Sprite* view = ResourceManager::LoadEventSprite("bg_res" + std::to_string(rest_id))) {
		imgRest->SetSprite(view);
	} else if (!url.empty()) {
		DownloadUtils(this).LoadRestaurantResouces(url, {this, [this, rest_id](Sprite* picture) {
			if (picture && data.rest_id == rest_id) {
				imgRest->SetSprite(picture);
			}
		}});
	}
}

void WorldTourChildItem::UpdateAllLevelButtons() {
	for (const Ref<WorldTourLevelItem>& level : levelItems) {
		level->UpdateLevelButtonBG();
	}
}

// --- taps ---

void WorldTourChildItem::OnClickBtnChoose() {
	if (WorldTourManager::IsFinished()) {
		WorldTourManager::ShowFinishedPopup();
	} else if (!data.HasAllKeys()) {
		ShowTourMessage("Event/world_tour_not_unlock_title", "Event/world_tour_not_unlock_content", {{"REST_NAME", APIItemMapSupport::GetNameRestI18(data.rest_id)}});
	} else if (WorldTourManager::GetTotalStars() < data.require_star) {
		ShowTourMessage("Event/world_tour_not_enough_star_title", "Event/world_tour_not_enough_star_content", {{"NUM", std::to_string(data.require_star)}});
	}
}

void WorldTourChildItem::OnClickBtnChooseUnLock() {
	if (WorldTourManager::IsFinished()) {
		WorldTourManager::ShowFinishedPopup();
		return;
	}
	const WorldTourManager::Level next = WorldTourManager::FindRecommendLevel2(data.rest_id);
	if (next.tier != -1) {
		levelItems[size_t(next.lvl) - 1]->OnClickBtnLevel();
	} else {
		ShowTourMessage("Event/world_tour_max_tier", "Event/world_tour_max_tier_content");
	}
}
