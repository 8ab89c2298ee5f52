#include "engine/storage/Json.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/APILevelSupport.h"
#include "game/data/DataRestaurant.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "tests/game/data/DataStores.h"

class MapTable : public testing::Test {
protected:
	void SetUp() override {
		Load(R"([
			{"id_map": 1, "num_level": 40, "require_key": 20, "unlock_data": [
				{"level": 10, "num_key": 8, "reward": {"config": [{"type": 1, "quantity": 5}]}},
				{"level": 40, "num_key": 20, "reward": {"config": []}}]},
			{"id_map": 2, "num_level": 50, "num_stage": 2, "res_name": "Bakery", "new_replay_db": 0},
			{"id_map": 5, "reward_unlock": {"config": [{"type": 1, "quantity": 3}]}}])");
	}
	void TearDown() override { APIItemMapSupport::GetConfigureMap({}); }

	void Load(std::string_view text) { APIItemMapSupport::GetConfigureMap(*Json::Read<std::vector<ItemMapConfigure>>(text)); }
};

TEST_F(MapTable, KeepsTheOrderOfTheMap) {
	struct Case {
		int id, position, next, previous;
		bool isLocal;
	};
	for (Case one : {Case{1, 1, 2, -1, true}, {2, 2, 5, 1, true}, {5, 3, -1, 2, false}, {9, -1, -1, -1, true}}) {
		SCOPED_TRACE(one.id);
		EXPECT_EQ(APIItemMapSupport::GetIndexResById(one.id), one.position);
		EXPECT_EQ(APIItemMapSupport::GetRestUnlockByIdRest(one.id), one.next);
		EXPECT_EQ(APIItemMapSupport::GetIdPreviousRest(one.id), one.previous);
		EXPECT_EQ(APIItemMapSupport::HasLocalResource(one.id), one.isLocal);
	}
	EXPECT_EQ(APIItemMapSupport::GetIdRestaurantByIndex(-1), -1);
	EXPECT_EQ(APIItemMapSupport::GetIdRestaurantByIndex(3), -1);

	SetUp();
	EXPECT_EQ(APIItemMapSupport::ListIdMap, (std::vector{1, 2, 5})) << "loading again doubles nothing";
}

TEST_F(MapTable, HasDefaultsForWhatIsMissing) {
	EXPECT_EQ(APIItemMapSupport::GetTotalStar(1), 40 * 3);
	EXPECT_EQ(APIItemMapSupport::GetTotalStar(2), 50 * 2);
	EXPECT_TRUE(APIItemMapSupport::IsUseNewDBReplay(1));
	EXPECT_FALSE(APIItemMapSupport::IsUseNewDBReplay(2));
	EXPECT_EQ(APIItemMapSupport::FindItemMapConfigure(1)->recheck_bundle_require, -1);
	EXPECT_EQ(APIItemMapSupport::GetRewardUnlockRest(1), nullptr);
	EXPECT_EQ(APIItemMapSupport::GetRewardUnlockRest(5)->config[0].quantity, 3);

	EXPECT_EQ(APIItemMapSupport::FindItemMapConfigure(9), nullptr);
	EXPECT_EQ(APIItemMapSupport::GetMaxStageRestaurant(9), 1);
	EXPECT_EQ(APIItemMapSupport::GetTotalStar(9), 0);
	EXPECT_EQ(APIItemMapSupport::GetRestaurantName(9), "");
	EXPECT_FALSE(APIItemMapSupport::IsUseNewDBReplay(9));
}

// A server may put restaurants on the map that this game was made without.
TEST_F(MapTable, NamesRestaurantsThatTheTextsDoNotKnow) {
	Load(R"([{"id_map": 4, "res_name": "Tacos"}, {"id_map": 77, "res_name": "Sushi Bay"}])");
	EXPECT_EQ(APIItemMapSupport::GetNameRestI18(4), "Taco Beach");
	EXPECT_EQ(APIItemMapSupport::GetNameRestI18(77), "Sushi Bay");
}

TEST_F(MapTable, FindsGatesByTheirLevel) {
	EXPECT_EQ(APIItemMapSupport::GetNumKeyRequireLevel(10, 1), 8);
	EXPECT_EQ(APIItemMapSupport::GetNumKeyRequireLevel(11, 1), -1);
	EXPECT_TRUE(APIItemMapSupport::HasRewardByLevel(1, 10));
	EXPECT_FALSE(APIItemMapSupport::HasRewardByLevel(1, 40)) << "an empty chest";
	EXPECT_FALSE(APIItemMapSupport::HasRewardByLevel(9, 10));
	EXPECT_TRUE(APIItemMapSupport::IsLastStageUnlock(1, 40));
	EXPECT_FALSE(APIItemMapSupport::IsLastStageUnlock(1, 10));
	EXPECT_FALSE(APIItemMapSupport::IsLastStageUnlock(1, 11));
}

class MapProgress : public DataStores {
protected:
	void Open(std::initializer_list<int> restaurants) {
		for (int id : restaurants) {
			APIItemMapSupport::UpdateKeyUnlockForRest(id);
		}
	}
};

TEST_F(MapProgress, OffersWhatIsOpenAndOnTheDevice) {
	APIItemMapSupport::GetConfigureMap(*Json::Read<std::vector<ItemMapConfigure>>(R"([{"id_map":1},{"id_map":2},{"id_map":3},{"id_map":5}])"));
	EXPECT_EQ(APIItemMapSupport::GetMapToScroll(), 0);
	EXPECT_EQ(APIItemMapSupport::GetLastRestCanPlayNow(), -1);
	Open({1, 2, 5});
	EXPECT_EQ(APIItemMapSupport::GetMapToScroll(), 2) << "the last one's content is missing";
	model->downloadKey->SetInt("BundleRes5", 1);
	EXPECT_EQ(APIItemMapSupport::GetMapToScroll(), 5);
	EXPECT_EQ(APIItemMapSupport::GetLastRestCanPlayNow(), 2);
	using Place = std::pair<int, int>;
	EXPECT_EQ(APIItemMapSupport::GetRestIdAndIndexCanPlay(), Place(5, 4));
	EXPECT_EQ(APIItemMapSupport::GetRestIdAndIndexCanPlay({5}), Place(2, 2));
	EXPECT_EQ(APIItemMapSupport::GetRestIdAndIndexCanPlay({1, 2, 5}), Place(1, 1));
}

TEST_F(MapProgress, OpensTheNextRestaurantForKeys) {
	APIItemMapSupport::GetConfigureMap(*Json::Read<std::vector<ItemMapConfigure>>(R"([{"id_map":1,"require_key":20},{"id_map":2}])"));
	manager->SetRestaurantKeys(1, 19);
	EXPECT_FALSE(APIItemMapSupport::CheckEnoughKeyToUnlockCurrentRest(2));
	manager->SetRestaurantKeys(1, 20);
	EXPECT_TRUE(APIItemMapSupport::CheckEnoughKeyToUnlockCurrentRest(2));
	EXPECT_FALSE(APIItemMapSupport::CheckEnoughKeyToUnlockCurrentRest(1)) << "the first one needs none";
	EXPECT_FALSE(APIItemMapSupport::CheckEnoughKeyToUnlockCurrentRest(9));
}

TEST_F(MapProgress, RemembersClaimedGifts) {
	APIItemMapSupport::GetConfigureMap(*Json::Read<std::vector<ItemMapConfigure>>(R"([{"id_map":3,"unlock_data":[{"level":5},{"level":9}]}])"));
	EXPECT_TRUE(APIItemMapSupport::IsShowGiftBox(3, 5));
	EXPECT_FALSE(APIItemMapSupport::IsShowGiftBox(3, 9)) << "the last one is another gift";
	manager->SetRestaurantLevels(3, 6);
	EXPECT_FALSE(APIItemMapSupport::IsShowGiftBox(3, 5)) << "the player is past it";
	APILevelSupport::SetKeyClaimGiftState(3, 9);
	APILevelSupport::SetKeyClaimGiftState(3, 7);
	APIItemMapSupport::SetKeyClaimGiftUnlockRest(3);
	Restart();
	EXPECT_TRUE(APILevelSupport::CheckIsClaimGiftByStage(3, 1));
	EXPECT_FALSE(APILevelSupport::StageIsClaimGift(3, 5));
	EXPECT_EQ(model->unlockState->GetInt("3_-1"), 1) << "a level without a gate";
	EXPECT_EQ(APIItemMapSupport::GetKeyClaimGiftUnlockRest(3), 1);
}

TEST_F(MapProgress, SkipsTutorialsThatWereDoneElsewhere) {
	auto* config = Node::Create("config")->Add<GameConfigManager>();
	config->tableGlobal = std::make_shared<TableGlobal>();
	config->tableGlobal->listIgnoredTut.push_back({.rest_id = 2, .tier = 1, .level = 4, .ignored_key = "combo"});
	EXPECT_FALSE(APIItemMapSupport::IsIgnoredKeyTut(2, 4, 1));
	model->tutorial->SetInt("combo", 1);
	EXPECT_TRUE(APIItemMapSupport::IsIgnoredKeyTut(2, 4, 1));
	EXPECT_FALSE(APIItemMapSupport::IsIgnoredKeyTut(2, 4, 2));
}
