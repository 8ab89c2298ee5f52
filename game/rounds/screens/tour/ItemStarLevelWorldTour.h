#pragma once

#include "engine/core/Component.h"

class Image;
class Sprite;
class Text;

// One of the three cups of a tour's level, before it is played: won, played for now, or still ahead.
class ItemStarLevelWorldTour : public Component {
public:
	// indexTier: the one that is played for.
	void SetUI(int indexRes, int indexLevel, int indexTier);

private:
	int tier = 1; // its own
	Ref<Sprite> sprStarDone;
	Ref<Sprite> sprStarCurrent;
	Ref<Sprite> sprStarLock;
	Ref<Sprite> sprKhungDone; // frames
	Ref<Sprite> sprKhungCurrent;
	Ref<Sprite> sprKhungLock;
	Ref<Image> iconStar;
	Ref<Image> iconKhung;
	Ref<Node> iconkey;
	Ref<Text> txtTier;

	COMPONENT(ItemStarLevelWorldTour, Component, tier, sprStarDone, sprStarCurrent, sprStarLock, sprKhungDone, sprKhungCurrent, sprKhungLock, iconStar,
		iconKhung, iconkey, txtTier)
};
