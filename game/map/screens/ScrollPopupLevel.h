#pragma once

#include "engine/core/Component.h"

class Button;
class ListRow;
class ListView;
class Sprite;

// Levels side by side: one snaps to the middle, and the nearer a cell is to it, the larger it gets. Two empty places at
// either end let the first and the last one get there, too: the item i shows the level i - 1.
class ScrollPopupLevel : public Component {
public:
	// Moves the level to the middle, at once.
	void ScrollToIndex(int levelScroll);

	// How levels look that are still closed, won, or the next one to play.
	Ref<Sprite> bgItemNormal;
	Ref<Sprite> bgItemUnlock;
	Ref<Sprite> bgItemChoose;

protected:
	void OnStart() override;
	void OnUpdate() override;

	virtual int CountLevels() const = 0;
	virtual void InitItem(Node* item, int index) = 0;
	// The distance is that from the middle, in units.
	virtual void ShowScale(Node* item, float scale, float distance) = 0;

private:
	ListRow* OnGetItemByIndex(ListView* listView, int index);
	void OnClickButtonPrevious();
	void OnClickButtonNext();

	Ref<ListView> list;
	Ref<Button> btnPrevious;
	Ref<Button> btnNext;
	float lowestScale = 0.6f;
	int TOTAL_ITEM_LEVEL = 0;

	COMPONENT(ScrollPopupLevel, Component, bgItemNormal, bgItemUnlock, bgItemChoose, list, btnPrevious, btnNext, lowestScale)

	// --- nothing calls these yet ---
protected:
	// Counts the levels anew, and shows them.
	void Reload();
};
