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
	// For what must be done once for each row object, such as its button listeners: false until you set it.
	bool isReady = false;
	// Empty space after this row; below 0 it is the list's own.
	float spacing = -1;
	// From the row's middle to the list's snap point, in units; updated while the list snaps.
	float distance = 0;
	const std::string& GetTemplate() const { return source; }

	COMPONENT(ListRow, Component, spacing)

private:
	friend class ListView;
	std::string source;
};

// A long list that keeps only the rows on the screen and uses them again. Its content holds the row templates, by name.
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
// Rows may differ in size; the list runs down, or to the right when it scrolls horizontally.
class ListView : public ScrollView {
public:
	using GetRow = std::function<ListRow*(ListView* list, int index)>;
	void Init(int count, GetRow getRow);
	template <class Owner, class Class>
	void Init(int count, Owner* owner, ListRow* (Class::*getRow)(ListView*, int)) {
		Init(count, [owner = Ref<Owner>(owner), getRow](ListView* list, int index) { return owner ? (owner->*getRow)(list, index) : nullptr; });
	}
	bool IsInit() const { return getRow != nullptr; }

	// Inside of getRow: a row of that template, new or used before.
	ListRow* NewRow(const std::string& templateName);

	int GetCount() const { return int(places.size()); }
	void SetCount(int count, bool resetsPosition = true);
	// Asks for every shown row anew.
	void Refresh();
	void Refresh(int index);
	// Puts the row at the start of the window, moved on by the offset.
	void MoveTo(int index, float offset = 0);
	// A shown row has another size now.
	void OnRowSizeChanged(int index);

	// Null when the row isn't shown.
	ListRow* GetShownRow(int index) const;
	const std::vector<ListRow*>& GetShownRows() const { return shown; }
	// A corner of a shown row in the window: from the window's upper left corner, y upwards. (0, 0) is the row's lower left corner.
	Vector2 GetCorner(const ListRow* row, Vector2 corner) const;

	// --- snapping, when the template switches it on ---
	Listeners<int> onSnapped;
	// The row nearest to the snap point.
	int GetNearestIndex() const;
	// Glides there.
	void SetSnapTarget(int index);
	void FinishSnap();

	void OnBeginDrag(const PointerEvent& event) override;

protected:
	void OnUpdate() override;
	void OnResize() override;
	Vector2 GetReturn(Vector2 move = {}) const override;

private:
	// What is known of a row, shown or not.
	struct Place {
		float size;
		float gap;
		bool isKnown;
		bool isNone; // there was no row for it
	};

	float GetStart(int index) const;
	float GetMiddle(int index) const { return GetStart(index) + places[index].size / 2; }
	float GetLength() const;
	float GetWindowLength() const;
	float GetScrolled() const;
	void SetScrolled(float way);
	float GetSnapWay(int index) const;

	void FindTemplates();
	void Fill();
	bool FillOnce();
	ListRow* Make(int index);
	void Measure(ListRow* row);
	void PlaceRows();
	void RemoveOutside(float from, float to);
	void HideSpare();
	void StepSnap();

	float spacing = 0;
	float paddingStart = 0;
	float paddingEnd = 0;
	float rowSize = 100; // a guess for rows that weren't shown yet
	bool snaps = false;
	float snapPoint = 0.5f; // of the window, from its start

	COMPONENT(ListView, ScrollView, spacing, paddingStart, paddingEnd, rowSize, snaps, snapPoint)

	GetRow getRow;
	std::vector<Ref<Node>> templates;
	std::vector<Place> places;
	std::vector<ListRow*> shown; // by index
	std::vector<ListRow*> spare;
	int asked = -1; // the index that getRow is asked for
	int snapTarget = -1;
	bool isSnapped = false;
	bool isFilling = false;
};
