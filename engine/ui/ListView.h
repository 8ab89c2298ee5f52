#pragma once

#include "engine/ui/ScrollView.h"

#include <functional>
#include <string>
#include <vector>

class ListView;

// One row of a list view. Stands on the row's top object; the list adds it when the template has none.
class ListRow : public Component {
public:
	int index = -1;
	// Empty space after this row; below 0 it is the list's own.
	float spacing = -1;
	// From the window's middle to the row's, in units. Always up to date.
	float distance = 0;
	const std::string& GetTemplate() const { return source; }

	COMPONENT(ListRow, Component, spacing)

protected:
	void OnDestroy() override;

private:
	friend class ListView;
	std::string source;
	Ref<ListView> list;
};

// A long list that keeps only the rows on the screen and uses them again. Its content holds the row templates, by name, and
// needs neither a layout nor a size fitter.
//
//	void ScrollLeader::OnStart() { list->Init(count, this, &ScrollLeader::OnGetItemByIndex); }
//	ListRow* ScrollLeader::OnGetItemByIndex(ListView* list, int index) {
//		if (index < 0 || index >= count) {
//			return nullptr;
//		}
//		ListRow* row = list->NewRow("ItemLeaderBoard");
//		row->node->Get<ItemLeaderBoard>()->InitData(rows[index]);
//		return row;
//	}
//
// Rows may differ in size; the list runs down, or to the right when it scrolls horizontally. The size of a row that wasn't shown
// yet is a guess. When it turns out wrong, what is seen stays in its place.
class ListView : public ScrollView {
public:
	using GetRow = std::function<ListRow*(ListView* list, int index)>;
	void Init(int count, GetRow getRow);
	template <class Owner, class Class>
	void Init(int count, Owner* owner, ListRow* (Class::*getRow)(ListView*, int)) {
		Init(count, [owner = Ref<Owner>(owner), getRow](ListView* list, int index) { return owner ? (owner->*getRow)(list, index) : nullptr; });
	}
	bool IsInit() const { return getRow != nullptr; }
	// For lists that change: sets how many rows there are, and asks for the shown ones anew. The first call is an Init.
	template <class Owner, class Class>
	void Show(int count, Owner* owner, ListRow* (Class::*getRow)(ListView*, int), bool resetsPosition = false) {
		if (IsInit()) {
			SetCount(count, resetsPosition);
			Refresh();
		} else {
			Init(count, owner, getRow);
		}
	}

	// Inside of getRow: a row of that template, new or used before.
	ListRow* NewRow(const std::string& templateName);
	// The original that rows are copied from; null when there is none.
	Node* GetTemplate(const std::string& templateName);

	int GetCount() const { return int(places.size()); }
	// Rows that are shown stay as they are: when others were put before them, call Refresh too.
	void SetCount(int count, bool resetsPosition = true);
	// Asks for every shown row anew. Nothing happens before Init.
	void Refresh();
	void Refresh(int index);
	// Puts the row at the start of the window, moved on by the offset, as far as the list's end allows.
	void MoveTo(int index, float offset = 0);
	// To be called when a shown row has got another size.
	void OnRowSizeChanged(int index);

	// Null when the row isn't shown. Those just outside of the window count as shown, also when they have no size.
	ListRow* GetShownRow(int index) const;
	// By index.
	const std::vector<ListRow*>& GetShownRows() const { return shown; }
	// A corner of a shown row in the window: from the window's upper left corner, y upwards. (0, 0) is the row's lower left corner.
	Vector2 GetCorner(const ListRow* row, Vector2 corner) const;

	// --- snapping, when the template switches it on ---
	Listeners<int> onSnapped;
	// The row in the middle of the window, or the one that glides there.
	int GetNearestIndex() const;
	// Glides to that row.
	void SetSnapTarget(int index);
	// Ends a glide at once, at its target. Without one, the list jumps to the nearest row.
	void FinishSnap();

	void Stop() override;
	void OnBeginDrag(const PointerEvent& event) override;
	void OnWheel(const PointerEvent& event) override;

protected:
	void OnCreate() override;
	void OnEnable() override;
	void OnUpdate() override;
	void OnResize() override;
	void OnMoved() override;
	void Glide(float seconds) override;

private:
	friend class ListRow;
	// What is known of a row, shown or not.
	struct Place {
		float start = 0; // from the content's start
		float size = 0;
		float gap = 0;   // after it
		bool isNone = false; // getRow gave no row
	};

	// The vector's part along the list.
	float Along(Vector2 vector) const { return horizontal ? vector.x : vector.y; }
	float GetLength() const;
	float GetWindowLength() const;
	float GetScrolled() const;
	void SetScrolled(float way);
	float GetSnapWay(int index) const;
	int FindNearest(float scrolled) const;
	int FindAt(float way) const;

	void FindTemplates();
	void AddPlaces(int count);
	void Fill();
	void Make(int index);
	void Measure(ListRow* row);
	void SetPlace(int index, float size, float gap);
	void PlaceRows();
	void PutAside(ListRow* row);
	void HideSpare();
	void Forget(ListRow* row);

	float spacing = 0;
	float paddingStart = 0;
	float paddingEnd = 0;
	bool snaps = false;

	COMPONENT(ListView, ScrollView, spacing, paddingStart, paddingEnd, snaps)

	GetRow getRow;
	std::vector<Ref<Node>> templates;
	std::vector<Place> places;
	std::vector<ListRow*> shown; // by index
	std::vector<ListRow*> spare;
	int asked = -1;  // the index that getRow is asked for
	int anchor = 0;  // the row that stays where it is while others are measured
	int snapTarget = -1;
	int snappedRow = -1; // the row at which the list rests, until something moves it
	bool isFilling = false;
	// To be done in the next frame, because the list was being filled or its rows couldn't be measured.
	bool mustRefresh = false;
	bool mustMeasure = false;
	float filledWindow = 0;
};
