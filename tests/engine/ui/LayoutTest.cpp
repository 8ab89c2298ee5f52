#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/LayoutGroup.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

#include <sstream>

namespace {
	class LayoutTest : public testing::Test {
	protected:
		// Left edge and width of each child, or top edge and height.
		std::string Tell(const Node* group, int axis) {
			std::ostringstream text;
			Rect whole = group->GetRect();
			for (Node* child : group->GetChildren()) {
				Rect rect = child->GetRect();
				Vector2 at = Vector2(child->GetLocalPosition()) + rect.Min();
				text << (axis == 0 ? at.x - whole.x : whole.Max().y - at.y - rect.height) << ":" << (axis == 0 ? rect.width : rect.height) << " ";
			}
			return text.str();
		}

		TestScreen screen;
	};

	// Asks for its layout as soon as it is there.
	class Hasty : public Component {
	public:
		float height = 0;
		COMPONENT(Hasty, Component)
	protected:
		void OnCreate() override {
			Layout::Rebuild(node);
			height = node->GetSize().y;
		}
	};
	REGISTER(Hasty)
}

TEST_F(LayoutTest, LinesShareTheirRoom) {
	struct { const char* fields; const char* children; const char* wanted; } cases[] = {
		{"", "a size=50,10|b size=100,10", "0:50 50:100 "},
		{"spacing=10 padding={left=5 right=15} childAlignment=right", "a size=50,10|b size=100,10", "225:50 285:100 "},
		{"childAlignment=center reversed=true", "a size=50,10|b size=100,10", "225:50 125:100 "},
		// Left over room goes to those that want some, or to all.
		{"controlWidth=true spacing=10", "a +LayoutElement preferredWidth=100|b +LayoutElement preferredWidth=50 flexibleWidth=1", "0:100 110:290 "},
		{"controlWidth=true expandWidth=true", "a +LayoutElement preferredWidth=100|b +LayoutElement preferredWidth=50", "0:225 225:175 "},
		{"expandWidth=true childAlignment=center", "a size=100,10|b size=100,10", "50:100 250:100 "},
		// Too little room: down to the smallest sizes, and no further.
		{"controlWidth=true", "a +LayoutElement minWidth=100 preferredWidth=300|b +LayoutElement preferredWidth=300", "0:220 220:180 "},
		{"controlWidth=true", "a +LayoutElement minWidth=300|b +LayoutElement minWidth=200", "0:300 300:200 "},
		// The absent take no room.
		{"spacing=10", "a size=50,10|b size=100,10 active=false|c size=70,10 +LayoutElement ignoreLayout=true|d size=20,10", "0:50 150:100 165:70 60:20 "},
	};
	for (const auto& [fields, children, wanted] : cases) {
		std::string text = std::string("line size=400,100 +HorizontalLayout ") + fields + "\n\t" + children;
		for (size_t at = text.find('|'); at != std::string::npos; at = text.find('|')) {
			text.replace(at, 1, "\n\t");
		}
		Node* line = screen.Make(text);
		screen.Step();
		EXPECT_EQ(Tell(line, 0), wanted) << text;
	}
}

TEST_F(LayoutTest, GridsFillRowsFromTheTop) {
	Node* grid = screen.Make("grid size=350,400 +GridLayout cellSize=100,50 spacing=10,20 childAlignment=top\n\ta\n\tb\n\tc\n\td\n");
	screen.Step();
	EXPECT_EQ(Tell(grid, 0), "15:100 125:100 235:100 15:100 ");
	EXPECT_EQ(Tell(grid, 1), "0:50 0:50 0:50 70:50 ");
	grid->Get<GridLayout>()->SetColumns(2);
	EXPECT_EQ(Layout::GetPreferredHeight(grid), 120);
	EXPECT_EQ(Layout::GetPreferredWidth(grid), 210);
	grid->Get<GridLayout>()->SetRows(1);
	EXPECT_EQ(Layout::GetPreferredWidth(grid), 430);

	grid = screen.Make("grid size=320,400 +GridLayout cellSize=100,50 spacing=10,20 rows=2 centersLastRow=true\n\ta\n\tb\n\tc\n\td\n\te\n");
	screen.Step();
	EXPECT_EQ(Tell(grid, 0), "0:100 110:100 220:100 55:100 165:100 ");
}

TEST_F(LayoutTest, ARebuildIsCompleteAtOnce) {
	// Each list is as high as what is in it, down to the words inside.
	Node* outer = screen.Make(R"(outer size=300,0 +VerticalLayout spacing=10 controlHeight=true controlWidth=true +ContentSizeFitter vertical=preferred
	first +VerticalLayout spacing=5 controlHeight=true controlWidth=true expandWidth=true
		a +LayoutElement preferredHeight=40
		b +LayoutElement preferredHeight=60
	second +LayoutElement preferredHeight=100
)");
	Layout::Rebuild(outer);
	EXPECT_EQ(outer->GetSize().y, 215);
	EXPECT_EQ(Tell(outer, 1), "0:105 115:100 ");
	EXPECT_EQ(Tell(outer->Find("first"), 1), "0:40 45:60 ");

	outer->Find("first/b")->Get<LayoutElement>()->preferredHeight = 10;
	Layout::Rebuild(outer);
	EXPECT_EQ(outer->GetSize().y, 165);

	Node* hasty = screen.Make("hasty size=300,0 +Hasty +VerticalLayout +ContentSizeFitter vertical=preferred\n\ta size=10,70\n");
	EXPECT_EQ(hasty->Get<Hasty>()->height, 70);
}

TEST_F(LayoutTest, WorksOnlyAfterChanges) {
	Node* line = screen.Make("line size=400,100 +VerticalLayout spacing=10 +ContentSizeFitter vertical=preferred\n\ta size=50,30\n\tb size=50,40\n");
	screen.Step(2);
	EXPECT_EQ(line->GetSize().y, 80);
	int before = Layout::GetWorkCount();
	line->SetLocalPosition({100, 100});
	screen.Step(3);
	EXPECT_EQ(Layout::GetWorkCount(), before);
	line->GetChild(0)->SetSize({50, 50});
	screen.Step();
	EXPECT_GT(Layout::GetWorkCount(), before);
	EXPECT_EQ(line->GetSize().y, 100);
}

// Lists that are emptied and filled again get new objects at the old ones' places in memory.
TEST_F(LayoutTest, PlacesNewChildrenLikeTheOldOnes) {
	Node* line = screen.Make("line size=400,100 +HorizontalLayout\n");
	for (int round = 0; round < 3; round++) {
		for (int i = 0; i < 3; i++) {
			Node::Create("child", line)->SetSize({100, 10});
		}
		screen.Step();
		EXPECT_EQ(Tell(line, 0), "0:100 100:100 200:100 ");
		for (Node* child : line->GetChildren()) {
			child->Destroy();
		}
		screen.Step();
	}
}
