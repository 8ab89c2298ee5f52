#include "game/tour/screens/UIWorldTour.h"

#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "game/tour/WorldTourManager.h"
#include "game/tour/screens/WorldTourChildItem.h"

// The tour's restaurants. An empty row stands before and after them, so that each can come to the middle: they count from 1.

void UIWorldTour::InitOrReloadScrollView() {
	const int count = int(listWorldTourData.size()) + 2;
	const bool isNew = !scrollRect->IsInit();
	scrollRect->Show(count, this, &UIWorldTour::OnGetItemByIndex, true);
	if (isNew) {
		scrollRect->onSnapped.Add(Action<int>(this, [this](int) { UpdateNaviButtons(); }));
	}
	MoveToLastRest();
	UpdateNaviButtons();
}

ListRow* UIWorldTour::OnGetItemByIndex(ListView* listView, int idx) {
	const int count = int(listWorldTourData.size());
	if (idx < 0 || idx > count + 1) {
		return nullptr;
	}
	if (idx == 0 || idx == count + 1) {
		return listView->NewRow("world_tour_item_padding");
	}
	ListRow* row = listView->NewRow("world_tour_item");
	row->node->Get<WorldTourChildItem>()->Init(listWorldTourData[size_t(idx) - 1]);
	return row;
}

// The list opens where the player has played last, or at the last restaurant once the player has the stars for it.
void UIWorldTour::MoveToLastRest() {
	if (WorldTourManager::lastRestPlayed == -1) {
		WorldTourManager::lastRestPlayed = newestRestCanPlay;
	} else if (!listWorldTourData.empty() && WorldTourManager::GetTotalStars() >= listWorldTourData.back().require_star) {
		WorldTourManager::lastRestPlayed = listWorldTourData.back().rest_id;
	}
	const int place = WorldTourManager::FindIndexRest(WorldTourManager::lastRestPlayed);
	if (place != -1) {
		MoveToRow(place);
	}
}

WorldTourChildItem* UIWorldTour::GetRow(int index) const {
	ListRow* row = scrollRect->GetShownRow(index);
	return row ? row->node->Get<WorldTourChildItem>() : nullptr;
}

WorldTourChildItem* UIWorldTour::MoveToRow(int index) {
	scrollRect->SetSnapTarget(index);
	scrollRect->FinishSnap();
	return GetRow(index);
}

void UIWorldTour::OnLevelSelected(int rest_id, int level_id) {
	currentSelectedRestId = rest_id;
	currentSelectedLevelId = level_id;
	UpdateAllLevelButtons();
}

void UIWorldTour::UpdateAllLevelButtons() {
	for (ListRow* row : scrollRect->GetShownRows()) {
		if (auto* restaurant = row && row->node->IsActive() ? row->node->Get<WorldTourChildItem>() : nullptr) {
			restaurant->UpdateAllLevelButtons();
		}
	}
}

// --- arrows ---

// An arrow is shown while a restaurant on its side isn't wholly seen. A wide phone may show them all.
void UIWorldTour::UpdateNaviButtons() {
	const int count = int(listWorldTourData.size());
	const int nearest = scrollRect->GetNearestIndex();
	btnNext->node->SetActive(nearest < count && !IsWhole(count));
	btnPrev->node->SetActive(nearest > 1 && !IsWhole(1));
}

bool UIWorldTour::IsWhole(int index) const {
	const ListRow* row = scrollRect->GetShownRow(index);
	const float width = scrollRect->node->GetRect().width;
	return row && scrollRect->GetCorner(row, {0, 0}).x > -1 && scrollRect->GetCorner(row, {1, 0}).x < width + 1;
}

void UIWorldTour::OnClickBtnNext() {
	const int nearest = scrollRect->GetNearestIndex();
	if (nearest < int(listWorldTourData.size())) {
		scrollRect->SetSnapTarget(nearest + 1);
		UpdateNaviButtons();
	}
}

void UIWorldTour::OnClickBtnPrev() {
	const int nearest = scrollRect->GetNearestIndex();
	if (nearest > 1) {
		scrollRect->SetSnapTarget(nearest - 1);
		UpdateNaviButtons();
	}
}
