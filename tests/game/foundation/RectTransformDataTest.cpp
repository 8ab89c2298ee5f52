#include "engine/core/Scenes.h"
#include "engine/storage/Json.h"
#include "game/foundation/RectTransformData.h"
#include "game/foundation/TransformExtension.h"
#include "game/foundation/toolkit/TransformExtension.Axes.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

using QuillBarrow::RectTransformData;

namespace {
	class RectTransformDataTest : public testing::Test {
	protected:
		void SetUp() override {
			parent->SetSizeDelta({200, 100});
			parent->SetRotation(90);
			node->SetLocalPosition({1, 2, 3});
			node->SetSizeDelta({40, 30});
		}
		void TearDown() override { Scenes::Clear(); }

		Node* parent = Node::Create("parent");
		Node* node = Node::Create("node", parent);
	};
}

TEST_F(RectTransformDataTest, AppliesEverything) {
	auto data = *Json::Read<RectTransformData>(R"({"localPosition": {"x": 10, "y": 20, "z": 30}, "size": {"x": 5, "y": 6},
		"scale": {"x": 2, "y": 3, "z": 1}, "rotation": {"x": 0, "y": 0, "z": 30}, "anchorMax": {"x": 1, "y": 1},
		"anchorMin": {"x": 0.5, "y": 0}, "pivot": {"x": 0, "y": 0.5}})");
	data.ApplyToGo(node);
	EXPECT_EQ(node->GetLocalPosition(), Vector3(10, 20, 30));
	EXPECT_EQ(node->GetSize(), Vector2(105, 106));
	EXPECT_EQ(node->GetLocalScale(), Vector3(2, 3, 1));
	EXPECT_FLOAT_EQ(node->GetRotation(), 30);
	EXPECT_FLOAT_EQ(node->GetLocalRotation().z, -60);
	EXPECT_EQ(node->GetPivot(), Vector2(0, 0.5f));

	RectTransformData().ApplyToGo(node);
	EXPECT_EQ(node->GetLocalPosition(), Vector3());
	EXPECT_EQ(node->GetLocalScale(), Vector3());
	EXPECT_EQ(node->GetAnchorMax(), Vector2());
	EXPECT_EQ(node->GetSize(), Vector2());
	EXPECT_FLOAT_EQ(node->GetRotation(), 0);
}

TEST_F(RectTransformDataTest, ZerosKeepWhatIsThere) {
	RectTransformData data;
	data.localPosition.y = 5;
	data.size.x = 7;
	data.ApplyToGoIfHasValue(node);
	EXPECT_EQ(node->GetLocalPosition(), Vector3(1, 5, 3));
	EXPECT_EQ(node->GetSizeDelta(), Vector2(7, 30));
	EXPECT_EQ(node->GetLocalScale(), Vector3(1, 1, 1));
	EXPECT_EQ(node->GetAnchorMin(), Vector2(0.5f, 0.5f));
	EXPECT_FLOAT_EQ(node->GetRotation(), 90);

	LogLines log;
	data.ApplyToGo(nullptr);
	data.ApplyToGoIfHasValue(nullptr);
	EXPECT_EQ(log.Count("GO is null"), 2u);
}

TEST_F(RectTransformDataTest, FilesKeepTheOrderOfItsParts) {
	EXPECT_EQ(ToJson(RectTransformData()), R"({"localPosition":{"x":0.0,"y":0.0,"z":0.0},"size":{"x":0.0,"y":0.0},)"
		R"("scale":{"x":0.0,"y":0.0,"z":0.0},"rotation":{"x":0.0,"y":0.0,"z":0.0},"anchorMax":{"x":0.0,"y":0.0},)"
		R"("anchorMin":{"x":0.0,"y":0.0},"pivot":{"x":0.0,"y":0.0}})");
}

TEST_F(RectTransformDataTest, TransformExtension) {
	parent->SetRotation(0);
	TransformExtension::LookAt2D(node, node->GetPosition() + Vector3(0, 5));
	EXPECT_NEAR(node->GetRotation(), 0, 1e-4);
	TransformExtension::LookAt2D(node, node->GetPosition() + Vector3(5, 0), 10);
	EXPECT_NEAR(node->GetRotation(), -80, 1e-4);
	TransformExtension::MoveLocalXYZ(node, 1, 0, -1);
	TransformExtension::SetLocalY(node, 9);
	EXPECT_EQ(node->GetLocalPosition(), Vector3(2, 9, 2));

	int calls = 0;
	TransformExtension::Times(3, [&] { calls++; });
	TransformExtension::Times(-1, [&] { calls++; });
	EXPECT_EQ(calls, 3);

	std::vector<int> first = {1, 2, 3, 4, 5, 6, 7, 8};
	std::vector<int> second = first;
	std::vector<int> sorted = first;
	TransformExtension::Shuffle(first, 3);
	TransformExtension::Shuffle(second, 3);
	EXPECT_EQ(first, second);
	EXPECT_NE(first, sorted);
	EXPECT_TRUE(std::is_permutation(first.begin(), first.end(), sorted.begin()));
}
