// The bar of stars and the balloons: both are switched off in the game that players have.

#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/level/GameplayManager.h"
#include "game/quests/StarGiftBoxManager.h"
#include "game/quests/screens/ItemBallons.h"
#include "game/quests/screens/StarGiftBoxController.h"
#include "game/ui/popups/UIConstants.h"
#include "tests/game/quests/QuestDays.h"
#include "tests/support/TestPopups.h"

using Gameplay::GameplayManager;

class StarGifts : public QuestDays {
protected:
	void SetUp() override {
		QuestDays::SetUp();
		GameplayManager::CurrentRestaurant = 1;
		for (const char* path : {UIConstants::UIStarGiftBoxClaim, UIConstants::UIMiniGame}) {
			popups.Use(path);
		}
		bar = Template::Make("Common/StarBar", popups.canvas)->Get<StarGiftBoxController>();
	}

	void SwitchOn() { GameConfigManager::Get<TableStarGift>()->enable = 1; }
	int Get(const char* key) { return manager->GetDataRes(1)->GetInt(key); }
	void Set(const char* key, int value) { manager->GetDataRes(1)->SetInt(key, value); }
	bool IsBarShown() { return bar->node->Find("rootScale")->IsActive(); }
	std::string ReadCounter() { return bar->node->FindBelow("txtRound")->Get<Text>()->GetText(); }
	// Through its box, which the player empties.
	void ClaimBox() {
		int ends = 0;
		ASSERT_TRUE(bar->CanShowRewardGift([&ends] { ends++; }));
		popups.Wait(8);
		EXPECT_TRUE(popups.Tap("btnClaim"));
		popups.Wait(3);
		EXPECT_EQ(ends, 1);
	}

	TestPopups popups;
	Ref<StarGiftBoxController> bar;
};

TEST_F(StarGifts, LeaveNoTraceWhileTheyAreOff) {
	StarGiftBoxManager::AddStar(1);
	bar->CheckShowStreak();
	EXPECT_FALSE(IsBarShown() || StarGiftBoxManager::IsHide(1) || StarGiftBoxManager::HasCacheAddStar());
	SwitchOn();
	Set("stg", 1);
	StarGiftBoxManager::AddStar(1);
	EXPECT_EQ(StarGiftBoxManager::GetNumStar(1), 2) << "nothing is lost for those who played before";
}

TEST_F(StarGifts, GrowWithEachWinOnceTheyAreBegun) {
	SwitchOn();
	StarGiftBoxManager::AddStar(4);
	EXPECT_TRUE(StarGiftBoxManager::IsHide(4)) << "nobody has begun there";
	Set("stg", 2);
	GameplayManager::CurrentLevel = 7;
	StarGiftBoxManager::AddStar(1);
	EXPECT_EQ(Get("stg"), 3);
	EXPECT_EQ(StarGiftBoxManager::GetLevelAddStar(), 7);
	GameplayManager::CurrentLevel = 1;

	// The star flies, and the bar follows it.
	bar->CheckShowStreak();
	EXPECT_TRUE(IsBarShown());
	EXPECT_EQ(ReadCounter(), "2");
	int ends = 0;
	PopupManager::OpenPopupWindows(UIConstants::UIStarGiftBoxClaim, {.onHideCallBack = [&] { bar->UpdateProcessWithAnim([&ends] { ends++; }); }});
	popups.Wait(2);
	EXPECT_FALSE(PopupManager::IsActivePopup(UIConstants::UIStarGiftBoxClaim));
	popups.Wait(2);
	EXPECT_EQ(ends, 1);
	EXPECT_EQ(ReadCounter(), "3");
	StarGiftBoxManager::ResetCacheAddStar();

	ClaimBox();
	EXPECT_EQ(GetGems(), 3);
	EXPECT_EQ(Get("cbx"), 1);
	EXPECT_FALSE(bar->CanShowRewardGift({}));
}

TEST_F(StarGifts, GoOnInStagesAndEnd) {
	SwitchOn();
	Set("stg", 12);
	Set("cbx", 2);
	bar->CheckShowStreak();
	ClaimBox();
	EXPECT_EQ(Get("sg"), 1);
	EXPECT_FLOAT_EQ(bar->node->FindBelow("imgProcess")->Get<Image>()->GetFillAmount(), 2 / 16.f) << "from the 10th star to the 26th";
	Set("sg", 3);
	Set("cbx", 11);
	Set("stg", 60);
	bar->CheckShowStreak();
	ClaimBox();
	EXPECT_FALSE(IsBarShown());
	EXPECT_TRUE(StarGiftBoxManager::IsHide(1));
	StarGiftBoxManager::AddStar(1);
	EXPECT_EQ(Get("stg"), 60);
}

TEST_F(StarGifts, BalloonsPayWithinTheirBounds) {
	PopupManager::OpenPopupWindows(UIConstants::UIMiniGame);
	popups.Wait(0.5);
	auto popAll = [] {
		int popped = 0;
		for (ItemBallons* balloon : PopupManager::GetActiveUIPopup(UIConstants::UIMiniGame)->node->GetAllBelow<ItemBallons>()) {
			balloon->OnTapItem();
			popped++;
		}
		return popped;
	};
	EXPECT_EQ(popAll(), 1) << "the first one begins the game";
	int seen = 0;
	for (int second = 0; second < 22; second++) {
		popups.Wait(1);
		seen += PopupManager::IsActivePopup(UIConstants::UIMiniGame) ? popAll() : 0;
	}
	EXPECT_GT(seen, 20);
	EXPECT_LE(ItemBallons::numBallGemDone, 3);
	EXPECT_EQ(ItemBallons::numBallBoostDone, 1);
	int coins = manager->GetRestaurantCoins(4);
	EXPECT_EQ(coins, std::clamp(ItemBallons::numBallCoinDone * 20, 200, 600));
	EXPECT_EQ(GetGems(), std::max(ItemBallons::numBallGemDone, 1));
	EXPECT_EQ(APIItemMapSupport::GetKeyClaimGiftUnlockRest(1), 1) << "marked with the gift itself";
	popups.Wait(6);
	popups.Tap("btnClaim");
	popups.Wait(4);
	EXPECT_FALSE(PopupManager::IsActivePopup(UIConstants::UIMiniGame));
	EXPECT_EQ(manager->GetRestaurantCoins(4), coins);
}
