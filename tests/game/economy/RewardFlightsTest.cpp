#include "engine/ui/Image.h"
#include "game/data/DataManagerEvent.h"
#include "game/economy/EffectUtils.Rewards.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/economy/screens/CoinAutoLoad.h"
#include "game/economy/screens/FlyController.h"
#include "game/economy/screens/RewardEffectController.h"
#include "game/economy/screens/RewardItem.h"
#include "game/economy/screens/UIRewardClaim.h"
#include "game/level/GameplayManager.h"
#include "game/spare/RewardMover.h"
#include "game/ui/effects/RouteController.h"
#include "tests/game/economy/WalletPopups.h"

namespace {
	// Single rewards on their way.
	class RewardFlights : public WalletPopups {
	protected:
		void SetUp() override {
			WalletPopups::SetUp();
			AssetBundleSupport::ListBundleAtlas["commonAtlas"] = Atlas::Get("ui");
		}
		Node* MakeTarget(Vector2 place) {
			Node* target = Node::Create("target");
			target->SetPosition(place);
			return target;
		}

		std::string told;
		Action<> Tell(const char* word) {
			return [this, word] { told += std::string(word) + " "; };
		}
	};
}

TEST_F(RewardFlights, GiveTheRewardFirstAndTellWhenItHasArrived) {
	for (bool isTapped : {false, true}) {
		wallet->SetGem(0);
		told.clear();
		DataManagerEvent::onCurrencyChange.Clear();
		DataManagerEvent::onCurrencyChange.Add(manager, [this](DATA_CURRENCY, int) { told += "counted "; });
		Node* from = MakeTarget({});
		EffectUtils::CreatOneItemCollect(from, MakeTarget({400, 300}), {.type = REWARD_TYPE::GEM, .quantity = 5}, 0.6f, Tell("shown"), Tell("hidden"), true, true, true);
		EXPECT_EQ(wallet->GetGems(), 5);
		EXPECT_FALSE(UITopbarManager::canTouchTopBar);
		EXPECT_EQ(ReadPopup("txtNumber"), "5");
		popups.Wait(1);
		EXPECT_EQ(told, "shown ");
		if (isTapped) {
			popups.Tap("btnBlur");
		} else {
			popups.Wait(0.5);
			EXPECT_EQ(told, "shown counted ");
			EXPECT_EQ(popups.Find("objMove")->GetPosition(), Vector3(400, 300, 0));
			popups.Wait(1);
		}
		EXPECT_EQ(told, "shown counted hidden ");
		EXPECT_TRUE(UITopbarManager::canTouchTopBar);
		popups.Wait(2);
		EXPECT_EQ(told, "shown counted hidden ");
		EXPECT_EQ(wallet->GetGems(), 5);
	}
}

TEST_F(RewardFlights, LeadToTheirCountersWithTheirTrail) {
	Template::Make("Prefabs/RouteController");
	Node* cell = popups.Make("cell +RewardItem delayFly=0.1 effectFlyReward=@trail +RouteFly\n\ttrail active=false +RouteFly +EffectFlyReward timeToLive=0.5\n");
	auto* reward = cell->Get<RewardItem>();
	reward->SetupLayer();
	Ref<Node> flying = cell;
	reward->PlayFlyToTopBar({.target = {300, 400}, .typeTarget = REWARD_TYPE::GEM}, Tell("there"));
	popups.Wait(0.4);
	Node* trail = popups.canvas->Find("trail");
	ASSERT_TRUE(trail);
	EXPECT_EQ(trail->GetPosition(), cell->GetPosition());
	popups.Wait(0.65);
	EXPECT_EQ(told, "there ");
	EXPECT_FALSE(flying);
	EXPECT_TRUE(popups.canvas->Find("trail")) << "glows on";
	popups.Wait(0.5);
	EXPECT_FALSE(popups.canvas->Find("trail"));
	EXPECT_EQ(log.Text(), "");
}

TEST_F(RewardFlights, WaitForTheirBoxToOpen) {
	popups.Use("Prefabs/UI/Common/UIGameReward");
	Template::Make("Prefabs/RouteController");
	for (bool hasBox : {false, true}) {
		told.clear();
		auto* cell = popups.Make("cell +RewardItem\n")->Get<RewardItem>();
		GameRewardController* box = hasBox ? UIUtils::CreateChest({.gameRewards = {{{.type = REWARD_TYPE::GEM, .quantity = 5}}}}) : nullptr;
		cell->PlayFlyAnimation({300, 200, 0}, 0.2f, 0.3f, Tell("there"), box, hasBox);
		popups.Wait(0.6);
		EXPECT_EQ(told, hasBox ? "" : "there ");
		popups.Wait(4);
		EXPECT_EQ(told, "there ");
		EXPECT_EQ(cell->node->GetPosition(), Vector3(300, 200, 0));
		UIUtils::ClearAllGiftBox();
	}
}

TEST_F(RewardFlights, ACellShowsItsLineOrWhatItIsTold) {
	auto* cell = popups.Make("cell +RewardItem\n\timgIcon +Image\n\ttxtRewards +Text\n")->Get<RewardItem>();
	GameRewardItem line{.type = REWARD_TYPE::TELFON_UNLIMIT, .quantity = 900};
	auto describe = [&] { return std::to_string(int(cell->rewardType)) + " " + std::to_string(cell->quantity) + " " + cell->txtRewards->GetText(); };
	cell->SetDataItem(line);
	EXPECT_EQ(describe(), "20 900 15m");
	EXPECT_EQ(cell->imgIcon->GetSprite(), Atlas::FindSprite("ui/teflon_unlimit"));
	EXPECT_EQ(cell->imgIcon->GetAlpha(), 0);
	popups.Wait(1.1);
	EXPECT_EQ(cell->imgIcon->GetAlpha(), 1);
	cell->SetDataItem(line, REWARD_TYPE::NONE, -1, "free");
	EXPECT_EQ(describe(), "20 900 free");
	cell->SetDataItem(line, REWARD_TYPE::STAR, 2, "+2", nullptr, 0.5f);
	EXPECT_EQ(describe(), "23 2 +2");
	EXPECT_EQ(cell->node->GetLocalScale().x, 0.5f);
}

TEST_F(RewardFlights, CurvesEndWhereTheyShould) {
	RewardEffectController::Create({.type = REWARD_TYPE::GEM, .quantity = 1}, Tell("curve"), {-200, 0}, {200, 0}, {0.5f, 10}, 0.5f, 2);
	popups.Wait(0.5);
	Node* effect = popups.Find("reward_effect");
	EXPECT_GT(effect->GetPosition().y, 30) << "also a level flight bends";
	popups.Wait(0.55);
	EXPECT_EQ(told, "curve ");
	EXPECT_EQ(effect->GetPosition(), Vector3(200, 0, 0));
	EXPECT_EQ(effect->GetLocalScale().x, 2);
	popups.Wait(0.3);
	EXPECT_FALSE(popups.Find("reward_effect"));

	auto* mover = popups.Make("mover +RewardMover lerpOffset=0,100,0\n\timgReward +Image\n\ttxtNumber +Text\n\tobjFx active=false\n")->Get<RewardMover>();
	Ref<Node> moved = mover->node;
	GameRewardItem coins{.quantity = 30, .icon = "coin"};
	mover->DoMove(MakeTarget({0, 0}), MakeTarget({200, 0}), 1, &coins, Tell("moved"));
	popups.Wait(0.5);
	EXPECT_NEAR(moved->GetPosition().x, 100, 5);
	EXPECT_NEAR(moved->GetPosition().y, 100, 1);
	EXPECT_TRUE(moved->Find("objFx")->IsActive());
	popups.Wait(0.55);
	EXPECT_FALSE(moved);

	for (int sequence : {0, 9}) {
		Node* icon = MakeTarget({-300, 0});
		TopbarMap::Instance()->StartRoutine(FlyController::PlayFlyAnimation(icon, {300, 0}, sequence, 10, Tell("one"), Tell("all")));
		popups.Wait(0.2);
		EXPECT_GT(icon->GetPosition().y, 0);
		popups.Wait(6);
		EXPECT_FALSE(icon->IsActive());
	}
	Node* thrown = MakeTarget({});
	FlyController::PlayAnimation(thrown, {{100, 100}, {300, 0}});
	popups.Wait(3.1);
	EXPECT_EQ(thrown->GetPosition(), Vector3(300, 0, 0));
	FlyController::MoveObjectParabol(thrown, {}, {40, 0}, 10, Tell("thrown"));
	popups.Wait(0.2);
	EXPECT_EQ(told, "curve moved one one all thrown ");
}

TEST_F(RewardFlights, AStarFliesToItsPlace) {
	popups.Use(UIConstants::UIRewardClaim);
	PopupManager::OpenPopupWindows(UIConstants::UIRewardClaim, {.onHideCallBack = Tell("closed")});
	static_cast<UIRewardClaim*>(PopupManager::GetActiveUIPopup(UIConstants::UIRewardClaim))->InitData({250, 200}, Tell("there"));
	popups.Wait(2.4);
	EXPECT_EQ(told, "");
	popups.Wait(0.2);
	EXPECT_EQ(told, "there ");
	EXPECT_EQ(popups.Find("flareStar")->GetPosition(), Vector3(250, 200, 0));
	popups.Wait(1);
	EXPECT_EQ(told, "there closed ");
}

TEST_F(RewardFlights, CoinsLookLikeThoseOfTheRestaurant) {
	Gameplay::GameplayManager::CurrentRestaurant = 4;
	Node* coin = popups.Make("coin +CoinAutoLoad icon=@icon\n\ticon +Image\n");
	EXPECT_EQ(coin->Find("icon")->Get<Image>()->GetSprite(), Atlas::FindSprite("ui/coin4"));
	Gameplay::GameplayManager::CurrentRestaurant = 1;
}
