#include "game/map/screens/ScrollPopupLevel.h"

#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"

#include <algorithm>
#include <cmath>

REGISTER(ScrollPopupLevel)

void ScrollPopupLevel::OnStart() {
	TOTAL_ITEM_LEVEL = CountLevels() + 4;
	list->Init(TOTAL_ITEM_LEVEL, this, &ScrollPopupLevel::OnGetItemByIndex);
	btnPrevious->onClick.Add(this, &ScrollPopupLevel::OnClickButtonPrevious);
	btnNext->onClick.Add(this, &ScrollPopupLevel::OnClickButtonNext);
}

ListRow* ScrollPopupLevel::OnGetItemByIndex(ListView* listView, int index) {
	if (index < 0 || index >= TOTAL_ITEM_LEVEL) {
		return nullptr;
	}
	ListRow* row = listView->NewRow("ItemLevel");
	InitItem(row->node, index);
	return row;
}

void ScrollPopupLevel::OnUpdate() {
	for (ListRow* row : list->GetShownRows()) {
		float scale = std::clamp(1 - std::abs(row->distance) / 300, lowestScale, 1.f);
		ShowScale(row->node, scale, row->distance);
	}
}

void ScrollPopupLevel::ScrollToIndex(int levelScroll) {
	list->SetSnapTarget(std::clamp(levelScroll + 1, 2, TOTAL_ITEM_LEVEL - 3));
	list->FinishSnap();
}

void ScrollPopupLevel::OnClickButtonPrevious() {
	int nearest = list->GetNearestIndex();
	if (nearest > 2) {
		list->SetSnapTarget(nearest - 1);
	}
}

void ScrollPopupLevel::OnClickButtonNext() {
	int nearest = list->GetNearestIndex();
	if (nearest < TOTAL_ITEM_LEVEL - 3) {
		list->SetSnapTarget(nearest + 1);
	}
}

// --- nothing calls these yet ---

void ScrollPopupLevel::Reload() {
	TOTAL_ITEM_LEVEL = CountLevels() + 4;
	list->SetCount(TOTAL_ITEM_LEVEL);
	list->Refresh();
}
