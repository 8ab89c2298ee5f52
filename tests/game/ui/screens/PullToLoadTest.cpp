#include "game/ui/screens/PullToLoad.h"

#include "engine/ui/ListView.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

namespace {
	class PullToLoadTest : public testing::Test {
	protected:
		// Its last row ends at the end of the window.
		void SetUp() override {
			list = screen.Make(R"(list size=804,600 +Image +RectMask +ListView +PullToLoad mLoadingTipItemHeight=50
	content anchor=fullTop size=0,0
		row size=804,100 +Image +ListRow
		LoadMoreItem size=804,0 +LoadMoreItem
			mRoot anchor=full
			mText +Text
			mArrow
			mWaitingIcon
)")->Get<ListView>();
			pull = list->node->Get<PullToLoad>();
			pull->onPulled.Add([this] { pages++; });
			Show(10);
			list->MoveTo(rows);
			screen.Step();
		}
		void Show(int newRows) {
			rows = newRows;
			if (list->IsInit()) {
				list->SetCount(rows + 1, false);
				list->Refresh();
			} else {
				list->Init(rows + 1, [this](ListView* list, int index) { return index == rows ? pull->MakeRow() : list->NewRow("row"); });
			}
		}
		float GetPulled() { return list->GetCorner(list->GetShownRow(rows - 1), {0, 0}).y + 600; }
		// As far as the finger needs to go for that.
		void PullTo(float distance) {
			screen.Press({0, -250});
			for (float y = -250; GetPulled() < distance - 0.01f && y < 300; y += 1) {
				screen.Move({0, y});
			}
		}

		TestScreen screen;
		ListView* list = nullptr;
		PullToLoad* pull = nullptr;
		int rows = 0;
		int pages = 0;
	};
}

TEST_F(PullToLoadTest, LoadsAPageOnceItIsPulledFarEnough) {
	PullTo(48);
	screen.Lift();
	screen.Step(60);
	EXPECT_EQ(pages, 0);
	EXPECT_NEAR(GetPulled(), 0, 0.5f);

	PullTo(50);
	EXPECT_EQ(pull->GetStatus(), LoadingTipStatus::WaitRelease);
	EXPECT_NEAR(-list->GetCorner(list->GetShownRow(rows), {0, 1}).y, 600 - GetPulled(), 1) << "the tip stands below the last row, not on it";
	screen.Lift();
	EXPECT_EQ(pages, 1);
	screen.Step(60);
	EXPECT_NEAR(GetPulled(), 50, 1) << "it stays in sight";
	PullTo(120);
	screen.Lift();
	EXPECT_EQ(pages, 1) << "one after the other";

	pull->Finish();
	Show(20);
	screen.Step(60);
	EXPECT_EQ(pull->GetStatus(), LoadingTipStatus::None);
	list->MoveTo(rows);
	screen.Step(60);
	PullTo(60);
	screen.Lift();
	EXPECT_EQ(pages, 2);
}
