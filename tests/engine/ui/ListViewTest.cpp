#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ListView.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

#include <set>
#include <sstream>

namespace {
	class ListViewTest : public testing::Test {
	protected:
		// A window of 400 x 600. Each tenth row is a title; rows are as high as the test wants them.
		void Open(int newCount) {
			list = screen.Make(R"(list size=400,600 +Image +RectMask +ListView
	content anchor=fullTop size=0,0
		row size=400,100 +Image +ListRow
		title size=400,40 +Image
		tip size=400,0
)")->Get<ListView>();
			count = newCount;
			list->Init(count, [this](ListView* list, int index) { return GetRow(list, index); });
		}
		ListRow* GetRow(ListView* list, int index) {
			asked++;
			if (index < 0 || index >= count || missing.contains(index)) {
				return nullptr;
			}
			if (hasTip && index == count - 1) {
				ListRow* row = list->NewRow("tip");
				row->node->SetSize({400, tip});
				return row;
			}
			ListRow* row = list->NewRow(index % 10 == 0 ? "title" : "row");
			row->node->SetSize({400, heights.contains(index) ? heights[index] : index % 10 == 0 ? 40 : 100});
			return row;
		}
		// Each row that can be seen with the place of its upper edge in the window.
		std::string Tell() {
			std::ostringstream text;
			for (ListRow* row : list->GetShownRows()) {
				float top = -list->GetCorner(row, {0, 1}).y;
				float bottom = -list->GetCorner(row, {0, 0}).y;
				if (bottom > 0.01f && top < 599.99f) {
					text << row->index << "@" << std::lround(top) << " ";
				}
			}
			return text.str();
		}

		TestScreen screen;
		ListView* list = nullptr;
		int count = 0;
		int asked = 0;
		std::map<int, float> heights;
		std::set<int> missing;
		bool hasTip = false;
		float tip = 0;
	};
}

TEST_F(ListViewTest, KeepsOnlyTheRowsOnTheScreen) {
	Open(1000);
	EXPECT_EQ(Tell(), "0@0 1@40 2@140 3@240 4@340 5@440 6@540 ");
	screen.Step();
	asked = 0;
	screen.Step(5);
	EXPECT_EQ(asked, 0);
	for (int i = 0; i < 100; i++) {
		list->SetVelocity({0, 3000});
		screen.Step();
	}
	EXPECT_LT(asked, 60);
	EXPECT_FALSE(list->GetShownRow(1));
	EXPECT_LT(list->GetContent()->GetChildCount(), 16u);
	for (ListRow* row : list->GetShownRows()) {
		EXPECT_EQ(row->GetTemplate(), row->index % 10 == 0 ? "title" : "row");
		EXPECT_TRUE(row->node->IsActive());
	}
}

TEST_F(ListViewTest, MovesToAnyRow) {
	for (int i = 20; i < 40; i++) {
		heights[i] = 250; // twice what it expects, so that it must learn on the way
	}
	Open(60);
	list->MoveTo(35);
	EXPECT_EQ(Tell(), "35@0 36@250 37@500 ");
	list->MoveTo(22, 30);
	EXPECT_EQ(Tell(), "21@-220 22@30 23@280 24@530 ");
	list->MoveTo(59);
	EXPECT_EQ(Tell(), "54@0 55@100 56@200 57@300 58@400 59@500 ");
	EXPECT_NEAR(list->GetVerticalPosition(), 0, 1e-4f);
	list->MoveTo(0);
	EXPECT_EQ(Tell().substr(0, 9), "0@0 1@40 ");
	list->SetVerticalPosition(0);
	EXPECT_EQ(Tell(), "54@0 55@100 56@200 57@300 58@400 59@500 ");
}

// Rows above turn out larger than was thought while a finger pulls them in: nothing jumps.
TEST_F(ListViewTest, ItsEndsAreExact) {
	for (int rows = 20; rows < 30; rows++) {
		for (int i = 0; i < rows; i++) {
			heights[i] = 50 + i * 37 % 101 + 0.37f * (i % 7);
		}
		Open(rows);
		list->MoveTo(rows - 1);
		screen.Step();
		EXPECT_EQ(list->GetVerticalPosition(), 0) << rows;
		list->MoveTo(0);
		EXPECT_EQ(list->GetVerticalPosition(), 1) << rows;
		list->node->Destroy();
	}
}

TEST_F(ListViewTest, WhatIsSeenStaysWhenOthersAreMeasured) {
	for (int i = 0; i < 40; i++) {
		heights[i] = 170;
	}
	Open(60);
	list->MoveTo(30);
	screen.Press({0, 0});
	screen.Move({0, -30});
	float before = list->GetCorner(list->GetShownRow(31), {0, 1}).y;
	for (int i = 1; i <= 20; i++) {
		screen.Move({0, -30.f - i * 10});
		ASSERT_TRUE(list->GetShownRow(31));
		EXPECT_NEAR(list->GetCorner(list->GetShownRow(31), {0, 1}).y, before - i * 10, 0.1f);
	}
}

TEST_F(ListViewTest, TakesNewCountsAndSizes) {
	Open(30);
	list->MoveTo(15);
	std::string shown = Tell();
	count = 50;
	list->SetCount(count, false);
	list->Refresh();
	EXPECT_EQ(Tell(), shown);

	ListRow* row = list->GetShownRow(16);
	row->node->SetSize({400, 300});
	list->OnRowSizeChanged(16);
	EXPECT_EQ(Tell(), "15@0 16@100 17@400 18@500 ");
	EXPECT_EQ(list->GetShownRow(16), row);

	missing = {16, 17};
	list->Refresh();
	EXPECT_EQ(Tell(), "15@0 18@100 19@200 20@300 21@340 22@440 23@540 ");

	missing.clear();
	list->MoveTo(49);
	count = 10;
	list->SetCount(count, false);
	EXPECT_EQ(Tell(), "4@0 5@100 6@200 7@300 8@400 9@500 ") << "never an empty window";

	count = 3;
	list->SetCount(count);
	list->Refresh();
	EXPECT_EQ(Tell(), "0@0 1@40 2@140 ");
	count = 0;
	list->SetCount(0, false);
	EXPECT_EQ(Tell(), "");
	screen.Step();
}

TEST_F(ListViewTest, AskingForTheListInsideOfARowIsSafe) {
	Open(30);
	bool isOnce = true;
	list->Init(30, [&](ListView* list, int index) -> ListRow* {
		if (std::exchange(isOnce, false)) {
			count = 5;
			list->SetCount(5);
			list->Refresh();
		}
		if (index == 3) {
			throw Error("no data");
		}
		return index < count ? GetRow(list, index) : nullptr;
	});
	LogLines lines;
	screen.Step(2);
	EXPECT_EQ(Tell(), "0@0 1@40 2@140 4@240 ");
	EXPECT_EQ(list->GetCount(), 5);
}

// What the leader boards do: the last row is a tip that shows while the list is pulled past its end.
TEST_F(ListViewTest, APullPastTheEndLoadsMore) {
	hasTip = true;
	enum { None, WaitRelease, WaitLoad } status = None;
	Open(21);
	list->onDrag.Add(Action<const PointerEvent&>([&](const PointerEvent&) {
		ListRow* last = list->GetShownRow(count - 2);
		ListRow* row = list->GetShownRow(count - 1);
		if (last && row && status != WaitLoad) {
			bool isFar = list->GetCorner(last, {0, 0}).y + list->GetViewportSize().y >= 50;
			status = isFar ? WaitRelease : None;
			tip = isFar ? 50 : 0;
			row->node->SetSize({400, tip});
		}
	}));
	list->onEndDrag.Add(Action<const PointerEvent&>([&](const PointerEvent&) {
		list->OnRowSizeChanged(count - 1);
		status = status == WaitRelease ? WaitLoad : None;
	}));
	list->MoveTo(20);
	screen.Drag({0, -250}, {0, -210}, 5);
	screen.Lift();
	EXPECT_EQ(status, None);
	screen.Step(60);
	EXPECT_EQ(list->GetCorner(list->GetShownRow(19), {0, 0}).y, -600);

	screen.Drag({0, -250}, {0, -50}, 10);
	EXPECT_EQ(status, WaitRelease);
	screen.Lift();
	EXPECT_EQ(status, WaitLoad);
	screen.Step(60);
	EXPECT_NEAR(list->GetCorner(list->GetShownRow(19), {0, 0}).y, -550, 0.1f);

	tip = 0;
	count = 31;
	std::string shown = Tell();
	list->SetCount(count, false);
	list->Refresh();
	EXPECT_EQ(Tell(), shown + "21@590 ");
	screen.Step(60);
	EXPECT_EQ(Tell(), shown + "21@590 ");
}

TEST_F(ListViewTest, RowsCanBeGrids) {
	list = screen.Make(R"(list size=400,300 +Image +ListView spacing=10
	content anchor=fullTop size=0,0
		cells anchor=fullTop size=0,100 +GridLayout cellSize=80,80 spacing=20,0
			a
			b
			c
)")->Get<ListView>();
	list->GetTemplate("cells")->Get<GridLayout>()->SetCellSize({110, 90});
	list->Init(10, [](ListView* list, int) { return list->NewRow("cells"); });
	screen.Step();
	Node* row = list->GetShownRow(1)->node;
	EXPECT_EQ(list->GetCorner(list->GetShownRow(1), {1, 1}), Vector2(400, -110));
	EXPECT_EQ(row->Find("c")->GetLocalPosition(), Vector3(315 - 200, -45));
}

namespace {
	// Seven cells of 200 in a window of 600; the outer two are empty so that every other one can reach the middle.
	class SnapListTest : public testing::Test {
	protected:
		SnapListTest() {
			list = screen.Make(R"(list size=600,300 +Image +ListView horizontal=true snaps=true
	content anchor=fullLeft size=0,0
		cell size=200,200
)")->Get<ListView>();
			list->onSnapped.Add(Action<int>([this](int index) { snapped.push_back(index); }));
			list->Init(7, [](ListView* list, int) { return list->NewRow("cell"); });
			snapped.clear();
		}

		TestScreen screen;
		ListView* list;
		std::vector<int> snapped;
	};
}

TEST_F(SnapListTest, EndsWithARowInTheMiddle) {
	EXPECT_EQ(list->GetNearestIndex(), 1);
	EXPECT_EQ(list->GetShownRow(1)->distance, 0);
	EXPECT_EQ(list->GetShownRow(2)->distance, 200);

	list->SetSnapTarget(3);
	EXPECT_EQ(list->GetNearestIndex(), 3);
	screen.Step(5);
	float way = list->GetShownRow(3)->distance;
	EXPECT_GT(way, 1);
	EXPECT_LT(way, 399);
	screen.Step(55);
	EXPECT_EQ(list->GetShownRow(3)->distance, 0);
	EXPECT_EQ(snapped, std::vector{3});

	// A slow drag goes to the nearest row, a throw to a further one.
	screen.Drag({100, 0}, {0, 0}, 60);
	screen.Step(10);
	screen.Lift();
	screen.Step(60);
	EXPECT_EQ(snapped, (std::vector{3, 3}));
	screen.Drag({100, 0}, {0, 0}, 4);
	screen.Lift();
	screen.Step(90);
	EXPECT_EQ(snapped, (std::vector{3, 3, 5}));
	EXPECT_EQ(list->GetShownRow(5)->distance, 0);
	EXPECT_EQ(list->GetHorizontalPosition(), 1);

	list->MoveTo(1);
	list->FinishSnap();
	EXPECT_NEAR(list->GetShownRow(2)->distance, 0, 0.01f);
	EXPECT_EQ(snapped.back(), 2);
	size_t told = snapped.size();
	screen.Step(30);
	EXPECT_EQ(snapped.size(), told);
}

TEST_F(SnapListTest, SnapsAgainAfterATweenHasMovedIt) {
	list->MoveTo(6);
	list->FinishSnap();
	snapped.clear();
	for (int i = 30; i >= 0; i--) {
		screen.Step();
		list->SetHorizontalPosition(i / 30.f);
		EXPECT_NEAR(list->GetHorizontalPosition(), i / 30.f, 1e-4f);
	}
	screen.Step(30);
	ASSERT_FALSE(snapped.empty());
	EXPECT_EQ(snapped.back(), 1);
	size_t told = snapped.size();
	list->SetHorizontalPosition(0.4f);
	screen.Step(60);
	EXPECT_EQ(snapped.size(), told + 1);
	EXPECT_EQ(list->GetShownRow(snapped.back())->distance, 0);
}
