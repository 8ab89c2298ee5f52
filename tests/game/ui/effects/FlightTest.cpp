#include "engine/motion/Tweens.h"
#include "game/economy/EffectUtils.Rewards.h"
#include "game/spare/ArcMovement.h"
#include "game/ui/effects/EffectManager.h"
#include "game/ui/effects/Route.h"
#include "game/ui/effects/RouteController.h"
#include "game/ui/effects/RouteFly.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestPopups.h"

#include <gtest/gtest.h>

using Nim::Tools::Route;
using Nim::Tools::RouteFly;

namespace {
	class FlightTest : public testing::Test {
	protected:
		// The highest point on the way, or the lowest one with a sign of -1.
		float Follow(float seconds, float sign = 1) {
			float top = -1e9f;
			for (int frame = 0; frame < seconds * 60 - 0.5f; frame++) {
				popups.Step();
				top = std::max(top, mover->GetPosition().y * sign);
			}
			return top * sign;
		}

		LogLines log;
		TestPopups popups;
		Node* mover = Node::Create("mover");
		int arrived = 0;
		Action<> arrive{[this] { arrived++; }};
	};
}

TEST_F(FlightTest, ArcsAndArchesEndOnTheirTargets) {
	struct Case {
		Vector2 end;
		float radius;
		float top; // of the arc
	};
	const float bulge = 8 - std::sqrt(60.f); // of a chord of 4 in a circle of 8
	for (Case test : {Case{{4, 0}, 8, bulge}, {{4, 0}, -8, -bulge}, {{4, 0}, 1, 2}, {{0, 0}, 8, 0}}) {
		arrived = 0;
		EffectManager::FollowArc(mover, {0, 0}, test.end, test.radius, 0.8f, arrive);
		EXPECT_NEAR(Follow(0.78f, test.top < 0 ? -1 : 1), test.top, 0.01f);
		EXPECT_EQ(arrived, 0);
		Follow(0.05f);
		EXPECT_EQ(arrived, 1);
		EXPECT_EQ(mover->GetPosition(), Vector3(test.end));
	}
	// To the side, upwards, nowhere.
	for (Vector2 end : {Vector2(100, 0), Vector2(0, 50), Vector2()}) {
		arrived = 0;
		EffectManager::Fly(mover, {}, end, 100, 30, arrive, true);
		EXPECT_NEAR(Follow(1.05f), std::max(end.y, end.x > 0 ? 30 : 0.f), 0.1f);
		EXPECT_EQ(mover->GetPosition(), Vector3(end));
		EXPECT_EQ(arrived, 1);
		EXPECT_FALSE(mover->IsActive());

	}
	// Between odd places, where floats are never quite there.
	for (auto [start, end] : {std::pair<Vector2, Vector2>{{}, {100, 0}}, {{}, {0, 50}}, {{-553.7f, 443.3f}, {-450.1f, -217.2f}},
			 {{611.3f, 87.9f}, {-388.8f, 301.7f}}, {{0.1f, 0.2f}, {533.3f, -498.7f}}}) {
		arrived = 0;
		auto* thrown = Node::Create("thrown")->Add<ArcMovement>();
		thrown->Init(start, end, arrive);
		popups.Wait(1);
		EXPECT_EQ(thrown->node->GetPosition(), Vector3(end));
		EXPECT_GT(arrived, 1);
		thrown->SetEnabled(false);
	}
}

TEST_F(FlightTest, RewardsFlyToTheirCountersOnTheGamesRoutes) {
	auto* routes = Template::Make("Prefabs/RouteController")->Get<RouteController>();
	std::vector<REWARD_TYPE> counted;
	RouteFly::onArrived.Clear();
	RouteFly::onArrived.Add([&](REWARD_TYPE type) { counted.push_back(type); });
	auto* fly = mover->Add<RouteFly>();
	mover->SetLocalScale(2);
	Ref<Route> route = routes->CreateRouteTopBar();
	int started = 0;
	fly->StartFly({route}, {.origin = {-300, 0}, .target = {355, 460}, .scaleOrigin = {{.value = 0.5f}}, .scaleTarget = {{.value = 0, .duration = 0.3f}},
		.typeTarget = REWARD_TYPE::COIN}, -1, Action<>([&] { started++; }), arrive, true, 0.2f);
	popups.Wait(0.1);
	EXPECT_EQ(started, 0);
	popups.Wait(0.15);
	EXPECT_EQ(started, 1);
	EXPECT_LT(mover->GetLocalScale().x, 1);
	popups.Wait(0.55);
	EXPECT_EQ(arrived, 0);
	popups.Wait(0.1);
	EXPECT_EQ(arrived, 1);
	EXPECT_EQ(mover->GetPosition(), Vector3(355, 460));
	EXPECT_EQ(mover->GetLocalScale().x, 2);
	EXPECT_EQ(counted, std::vector{REWARD_TYPE::COIN});
	EXPECT_FALSE(route);

	// The callback may start the next flight; its route stays, and the speed and the callbacks of the first one hold.
	Ref<Route> next = routes->CreateRouteRewardItem();
	fly->StartFly({routes->CreateRouteTopBarForDailyBonus(6)}, {.target = {1, 1}}, 4, {}, Action<>([&] {
		if (arrived++ == 1) {
			fly->StartFly({next}, {.origin = {5, 5}});
		}
	}), true);
	popups.Wait(0.35);
	EXPECT_EQ(arrived, 2);
	popups.Wait(0.3);
	EXPECT_EQ(arrived, 3);
	EXPECT_TRUE(next);
	EXPECT_EQ(mover->GetPosition(), next->controlPoints[3]->GetPosition()); // no target: the route's own end
	EXPECT_EQ(counted.size(), 1u);
	// One that another flight replaces takes its route along, unless that flies on it too.
	Ref<Route> replaced = routes->CreateRouteRewardItem();
	Ref<Route> kept = routes->CreateRouteRewardItem();
	fly->StartFly({replaced, kept}, {}, -1, {}, {}, true);
	popups.Wait(0.05);
	fly->StartFly({kept}, {});
	popups.Wait(0.05);
	EXPECT_FALSE(replaced);
	EXPECT_TRUE(kept);
	EXPECT_EQ(routes->CreateRouteTopBarForDailyBonus(7), nullptr);
	EXPECT_EQ(routes->routesGameReward.size(), 1u);
	EXPECT_EQ(log.Text(), "");
	RouteFly::onArrived.Clear();
}

TEST_F(FlightTest, SingleRewardsAppearWhereTheyComeFrom) {
	std::string told;
	EffectUtils::CreatGameRewardAutoCollect(0.6f, Action<>([&] { told += "shown "; }), Action<>([&] { told += "hidden"; }));
	EXPECT_EQ(told, "shown hidden");
	mover->SetPosition({120, 40});
	EffectUtils::CreatOneItemCollect(mover, mover, {.type = REWARD_TYPE::GEM}, 0.6f, Action<>([&] {
		EXPECT_EQ(popups.Find("objMove")->GetPosition(), Vector3(120, 40));
		arrived++;
	}), {}, false);
	popups.Wait(1);
	EXPECT_EQ(arrived, 1);

	mover->SetLocalScale(3);
	EffectUtils::ScaleSimple(mover, arrive);
	popups.Wait(0.45);
	EXPECT_EQ(arrived, 1);
	popups.Wait(0.1);
	EXPECT_EQ(arrived, 2);
	EXPECT_EQ(mover->GetLocalScale(), Vector3(1, 1, 1));
}
