#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "game/foundation/Pool.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

using QuillBarrow::Pool;

namespace {
	class Coin : public Component {
		COMPONENT(Coin, Component)
	};
	REGISTER(Coin)

	class PoolTest : public testing::Test {
	protected:
		void TearDown() override { Scenes::Clear(); }
		Coin* Make(const char* name) { return Node::Create(name, parent)->Add<Coin>(); }

		Node* parent = Node::Create("coins");
		Coin* a = Make("a");
		Coin* b = Make("b");
	};
}

TEST_F(PoolTest, HandsOutTheLongestIdleFirst) {
	Pool<Coin> pool({a, b});
	EXPECT_EQ(pool.Pick(), a);
	EXPECT_EQ(pool.Pick(), b);
	EXPECT_FALSE(pool.IsAvailable());
	EXPECT_EQ(pool.Pick(), nullptr);
	pool.Return(b);
	pool.Return(a);
	EXPECT_EQ(pool.Pick(), b);
	EXPECT_EQ(pool.Pick(), a);
	pool.ReturnAll();
	EXPECT_EQ(pool.Pick(), b);
	EXPECT_THROW(Pool<Coin>(std::vector<Coin*>()), Error);
}

TEST_F(PoolTest, GrowsByEachKindInTurn) {
	std::string copied;
	Pool<Coin> pool([&](Coin* item) {
		copied += item->node->name;
		return Make("copy");
	}, false, {a, b});
	for (int i = 0; i < 5; i++) {
		EXPECT_TRUE(pool.Pick());
	}
	EXPECT_EQ(copied, "aba");
}

TEST_F(PoolTest, CopiesByDefaultBesideTheItem) {
	a->node->SetPosition({30, 40});
	Pool<Coin> pool(true, {a});
	pool.Pick();
	Coin* copy = pool.Pick();
	ASSERT_TRUE(copy);
	EXPECT_EQ(copy->node->GetParent(), parent);
	EXPECT_EQ(copy->node->GetPosition(), Vector3(30, 40));
	EXPECT_FALSE(copy->node->IsActive());

	LogLines log;
	Pool<Node> nodes(true, {a->node});
	nodes.Pick();
	EXPECT_EQ(nodes.Pick(), nullptr);
	EXPECT_EQ(log.Count("Cant convert Node to Component!"), 1u);
}
