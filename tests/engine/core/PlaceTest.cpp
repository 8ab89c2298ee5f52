#include "engine/core/Loop.h"
#include "engine/core/Node.h"
#include "engine/core/Scenes.h"

#include <gtest/gtest.h>

namespace {
	class Measurer : public Component {
	public:
		std::vector<Vector2> sizes;
		COMPONENT(Measurer, Component)
	protected:
		void OnResize() override { sizes.push_back(node->GetSize()); }
	};
	REGISTER(Measurer)
}

class PlaceTest : public testing::Test {
protected:
	void SetUp() override { parent->SetSizeDelta({400, 200}); }
	void TearDown() override { Scenes::Clear(); }
	Node* parent = Node::Create("parent");
	Node* child = Node::Create("child", parent);
};

TEST_F(PlaceTest, AnchorsFollowTheParent) {
	child->SetAnchors({0, 0}, {1, 1});
	child->SetOffsets({10, 20}, {-30, -40});
	EXPECT_EQ(child->GetSize(), Vector2(360, 140));
	EXPECT_EQ(child->GetWorldRect(), (Rect{-190, -80, 360, 140}));
	unsigned version = child->GetVersion();
	EXPECT_EQ(child->GetVersion(), version);
	parent->SetSizeDelta({500, 200});
	EXPECT_EQ(child->GetSize(), Vector2(460, 140));
	EXPECT_NE(child->GetVersion(), version);

	child->SetAnchors({1, 1}, {1, 1});
	child->SetPivot({1, 1});
	child->SetAnchoredPosition({-5, -6});
	EXPECT_EQ(child->GetPosition(), Vector3(245, 94, 0));
	child->SetLocalPosition({0, 0, 0});
	EXPECT_EQ(child->GetAnchoredPosition(), Vector2(-250, -100));
}

// OnResize also comes when nobody asks for the size. After a time in which the node was hidden it comes once.
TEST_F(PlaceTest, TellsWhenItsSizeChanged) {
	child->SetAnchors({0, 0}, {1, 1});
	Measurer* measurer = child->Add<Measurer>();
	Loop::Step(0.1);
	parent->SetSizeDelta({500, 200});
	Loop::Step(0.1);
	Loop::Step(0.1);
	parent->SetActive(false);
	parent->SetSizeDelta({600, 200});
	Loop::Step(0.1);
	EXPECT_EQ(child->GetSize(), Vector2(600, 200));
	EXPECT_EQ(measurer->sizes, (std::vector<Vector2>{{400, 200}, {500, 200}}));
	parent->SetActive(true);
	Loop::Step(0.1);
	EXPECT_EQ(measurer->sizes.back(), Vector2(600, 200));
	EXPECT_EQ(measurer->sizes.size(), 3u);
}

TEST_F(PlaceTest, KeepsItsWorldPlaceBelowAnotherParent) {
	Node* other = Node::Create("other");
	other->SetLocalScale(2);
	other->SetLocalRotation({0, 0, 90});
	other->SetLocalPosition({100, 50, 0});
	child->SetPosition({30, 40, 5});
	child->SetParent(other);
	EXPECT_EQ(child->GetPosition(), Vector3(30, 40, 5));
	EXPECT_NEAR(child->GetRotation(), 0, 1e-4);
	EXPECT_EQ(child->GetWorldScale(), Vector3(1, 1, 1));
	EXPECT_EQ(child->GetLocalPosition(), Vector3(-5, 35, 5));
	EXPECT_THROW(other->SetParent(child), Error);
}

// The node's corners stay where they are, however its old and new parents are turned, stretched and mirrored.
TEST_F(PlaceTest, KeepsItsLookBelowAnyParent) {
	const struct {
		Vector3 scale;
		Vector3 rotation;
	} looks[] = {{{1, 1, 1}, {}}, {{-1, 1, 1}, {}}, {{2, -2, 1}, {0, 0, 40}}, {{3, 0.5f, 1}, {0, 0, -90}}, {{1, 1, 1}, {0, 180, 0}}};
	child->SetSizeDelta({100, 20});
	child->SetLocalPosition({7, 3, 0});
	child->SetLocalRotation({0, 0, 90});
	for (const auto& look : looks) {
		Vector2 corner = child->ToWorld({50, 10});
		Vector2 other = child->ToWorld({50, -10});
		Node* next = Node::Create("next");
		next->SetLocalScale(look.scale);
		next->SetLocalRotation(look.rotation);
		child->SetParent(next);
		EXPECT_LT((child->ToWorld({50, 10}) - corner).Length(), 0.01f) << look.scale.x;
		EXPECT_LT((child->ToWorld({50, -10}) - other).Length(), 0.01f) << look.scale.x;
	}
	child->SetRotation(30);
	EXPECT_NEAR(child->GetRotation(), 30, 1e-3);
	EXPECT_NEAR(child->GetLocalRotation().z, -30, 1e-3); // the last parent shows its back
}
