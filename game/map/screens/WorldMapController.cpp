#include "game/map/screens/WorldMapController.h"

#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pointer.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/APILevelSupport.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/PlayedLevel.h"
#include "game/data/TableGlobal.h"
#include "game/economy/TopbarMap.h"
#include "game/foundation/Logger.h"
#include "game/map/screens/ScrollSnapRect.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/map/screens/WorldMapItem.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(WorldMapController)

void WorldMapController::RaiseMapChangeEvent(int mapId) {
	if (!onMapChangeEvent.IsEmpty()) {
		onMapChangeEvent.Raise(mapId);
		AudioManager::PlayMusicMap();
	}
}

static void RefreshTopbar() {
	if (TopbarMap* bar = TopbarMap::Instance()) {
		bar->UpdateCoinGemTopbar();
	}
}

// --- the first page ---

void WorldMapController::Init() {
	InitMap();
	APILevelSupport::GetListLevelRecoment();
}

void WorldMapController::InitMap() {
	Logger::Instance()->Debug<WorldMapController>("InitMap");
	scrollSnapRect->InitScroll(int(APIItemMapSupport::ListIdMap.size()));
	// Only now: InitScroll has turned to the first restaurant, which would become the current one.
	scrollSnapRect->onPage.Add(this, &WorldMapController::OnPage);
	scrollSnapRect->onNearest.Add(this, &WorldMapController::OnNearest);
	ShowFirstPage();
	if (UISelectLevel* levels = UISelectLevel::Instance()) {
		levels->Hide();
		levels->Show(); // comes in from the side; the key of a won level flies there
	}
}

static int GetFurthestRest() {
	int furthest = APIItemMapSupport::GetMapToScroll();
	return furthest > 0 ? furthest : APIItemMapSupport::GetFirstRestTaurant();
}

// When the app has started, the map opens at the furthest restaurant. Later it opens where the player was, unless other progress has
// come that hasn't got there.
void WorldMapController::ShowFirstPage() {
	const bool wasOpenBefore = APIItemMapSupport::firstTimeOpen;
	if (wasOpenBefore) {
		const int last = PlayedLevel::CurrentRestaurant;
		SrollToPageWorldMap(GameUtils::IsRestaurantUnLocked(last) ? last : GetFurthestRest());
		return;
	}
	APIItemMapSupport::GetMaxMapPlay(); // completes the player's progress, which may open restaurants
	SrollToPageWorldMap(GetFurthestRest());
	APIItemMapSupport::firstTimeOpen = true;
	NoteWhetherNoAdsIsDue();
}

// --- turning pages ---

void WorldMapController::OnEnable() {
	PopupManager::onPopupShown.Add(this, &WorldMapController::StayOnPage);
}

void WorldMapController::OnDisable() {
	PopupManager::onPopupShown.Remove(this, &WorldMapController::StayOnPage);
}

// Popups are about the current restaurant: it mustn't become another one under them, not even under a finger.
void WorldMapController::StayOnPage() {
	Pointer::CancelAll();
	scrollSnapRect->GoBack();
}

void WorldMapController::Leave() {
	StayOnPage();
	preparing.Stop(); // its pictures would take the room of the level's
	node->GetAbove<Raycaster>()->SetEnabled(false);
}

void WorldMapController::SrollToPageWorldMap(int mapId, bool forceInit) {
	int page = APIItemMapSupport::GetIndexResById(mapId) - 1;
	if (page < 0) {
		return;
	}
	int pages = int(APIItemMapSupport::ListIdMap.size());
	if (scrollSnapRect->GetPageCount() != pages) { // a newer map was downloaded since this one opened
		scrollSnapRect->ChangePageCount(pages);
	}
	bool isFirst = currentMapIndex < 0;
	ShowPages(page, forceInit);
	currentMapIndex = page;
	if (isFirst) {
		scrollSnapRect->SetPage(page);
	} else {
		scrollSnapRect->TurnTo(page);
	}
	PlayedLevel::CurrentRestaurant = mapId; // OnPage has done so only if the page is a new one
	RefreshTopbar();
}

static void PlayPageTurn() {
	AudioManager::PlaySound("Sound_Swipe");
}

// Another page has come half-way into sight. One that is shown at once makes no sound: it is the current restaurant's already.
void WorldMapController::OnNearest(int page) {
	ShowPages(page, false);
	if (APIItemMapSupport::GetIdRestaurantByIndex(page) != PlayedLevel::CurrentRestaurant) {
		PlayPageTurn();
	}
}

// The page has settled, or is about to be shown at once.
void WorldMapController::OnPage(int page) {
	PlayedLevel::CurrentRestaurant = APIItemMapSupport::GetIdRestaurantByIndex(page);
	ShowPages(page, false);
	preparing.Stop();
	preparing = StartRoutine(PreparePages(page));
	RefreshTopbar();
	RaiseMapChangeEvent(PlayedLevel::CurrentRestaurant);
}

void WorldMapController::ScrollNextWorldMap() {
	ScrollWorldMap(APIItemMapSupport::GetRestUnlockByIdRest(PlayedLevel::CurrentRestaurant), &ScrollSnapRect::NextScreen);
}

void WorldMapController::ScrollPreviousWorldMap() {
	ScrollWorldMap(APIItemMapSupport::GetIdPreviousRest(PlayedLevel::CurrentRestaurant), &ScrollSnapRect::PreviousScreen);
}

void WorldMapController::ScrollWorldMap(int target, void (ScrollSnapRect::*glide)()) {
	if (target < 0 || !APIItemMapSupport::RestCanPlayNow(target)) {
		return;
	}
	if (APIItemMapSupport::CheckMapLoaded(target)) {
		(scrollSnapRect->*glide)();
	} else {
		SrollToPageWorldMap(target, true);
	}
	AudioManager::PlaySoundBtn();
}

// --- what they show ---

// The page, and those that a finger may pull into sight beside it.
void WorldMapController::ShowPages(int page, bool forceInit) {
	LoadPrefabMapToItem(page % 3, APIItemMapSupport::GetIdRestaurantByIndex(page), forceInit);
	RefreshListItem(page, false);
}

void WorldMapController::RefreshListItem(int currentShowIndex, bool forceInit) {
	for (int page : {currentShowIndex - 1, currentShowIndex + 1}) {
		int restaurant = APIItemMapSupport::GetIdRestaurantByIndex(page);
		if (restaurant >= 0) {
			LoadPrefabMapToItem(page % 3, restaurant, forceInit);
		}
	}
}

void WorldMapController::LoadPrefabMapToItem(int index, int mapId, bool forceInit) {
	if (index >= int(listItemsComponent.size())) {
		return;
	}
	Logger::Instance()->Debug<WorldMapController>("LoadPrefabMapToItem {0} mapId {1}", index, mapId);
	listItemsComponent[index]->Init(mapId, forceInit);
	scrollSnapRect->MoveItemPos(index, APIItemMapSupport::GetIndexResById(mapId) - 1);
}

// While the page rests, the next swipes are made ready: the pictures of its neighbours, and the templates behind them.
Routine WorldMapController::PreparePages(int page) {
	co_await RealSeconds(0.3);
	for (int i = 0; i < int(listItemsComponent.size()); i++) {
		co_await listItemsComponent[i]->PreparePictures();
	}
	for (int far : {page + 2, page - 2}) {
		int restaurant = APIItemMapSupport::GetIdRestaurantByIndex(far);
		std::string path = restaurant < 0 ? "" : WorldMapItem::GetPrefabPath(restaurant);
		if (!path.empty()) {
			co_await NextFrame();
			Template::Get(path);
		}
	}
}

bool WorldMapController::PlayAnimUnlockRest(int resId, Action<> onFinishAnim) {
	for (WorldMapItem* item : listItemsComponent) {
		if (item->currentRestaurant == resId) {
			return item->InitPlaySpineFx(onFinishAnim);
		}
	}
	return false;
}
