#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

// One of the objects that show the map's pages. It holds the background of the restaurant's country.
class WorldMapItem : public Component {
public:
	int currentRestaurant = 0; // 0: none yet
	Ref<Node> mapPrefab;       // the background

	// Nothing happens when it shows that restaurant already, unless forceInit is set.
	void Init(int newRestaurant, bool forceInit);
	void LoadPrefabMap();
	// Celebrates the restaurant's opening; see WorldMapPrefabItem.
	bool InitPlaySpineFx(Action<> onFinish);
	// Gives its pictures to the renderer before they are seen, one in each frame.
	Routine PreparePictures();

	// Reads those of that restaurant's background ahead of time, before there is a map.
	static void ReadPictures(int restaurant);

	// The template of that restaurant's background. A restaurant that only a new table has brought gets a background for all of those.
	static std::string GetPrefabPath(int restaurant);

protected:
	void OnResize() override;

private:
	COMPONENT(WorldMapItem, Component)
};
