#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

class ScrollSnapRect;
class WorldMapItem;

// Turns the pages of the world map, one for each restaurant. The page that is shown is the current restaurant's.
// Three objects show all of them: the page i is always on the object i mod 3, so that it and both its neighbours have one.
class WorldMapController : public Singleton<WorldMapController> {
public:
	// Another page is shown, with its restaurant's id. Listen from OnEnable on: the first page is told before the other
	// screens of the map have had their OnStart.
	static inline Listeners<int> onMapChangeEvent;
	// Tells it, and plays the restaurant's music.
	static void RaiseMapChangeEvent(int mapId);

	// Makes the pages, shows the first one, and finds the levels to play next.
	void Init();
	// Turns to a restaurant's page at once. Nothing happens when the map has no such restaurant. With forceInit its background is made anew.
	void SrollToPageWorldMap(int mapId, bool forceInit = false);
	// Glide to the next restaurant or the one before, if it can be played.
	void ScrollNextWorldMap();
	void ScrollPreviousWorldMap();
	// The player goes off to a level. From now on the map takes no touch, and its restaurant stays the current one.
	void Leave();
	// Celebrates a restaurant that has just opened. False when there is nothing to see, so that nobody waits.
	bool PlayAnimUnlockRest(int resId, Action<> onFinishAnim);

	int currentMapIndex = -1; // the page of the last jump
	ScrollSnapRect* GetPager() const { return scrollSnapRect; }

protected:
	void OnEnable() override;
	void OnDisable() override;

private:
	void StayOnPage();
	void InitMap();
	void ShowFirstPage();
	void NoteWhetherNoAdsIsDue(); // the offer UINoAds; in game/shop
	void OnNearest(int page);
	void OnPage(int page);
	void ShowPages(int page, bool forceInit);
	void LoadPrefabMapToItem(int index, int mapId, bool forceInit);
	void RefreshListItem(int currentShowIndex, bool forceInit);
	void ScrollWorldMap(int target, void (ScrollSnapRect::*glide)());
	Routine PreparePages(int page);

	Ref<ScrollSnapRect> scrollSnapRect;
	std::vector<Ref<WorldMapItem>> listItemsComponent;
	RoutineHandle preparing;

	COMPONENT(WorldMapController, Singleton<WorldMapController>, scrollSnapRect, listItemsComponent)
};
