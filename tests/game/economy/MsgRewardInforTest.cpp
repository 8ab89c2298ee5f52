#include "game/economy/screens/MsgRewardInfor.h"
#include "game/economy/screens/RewardItem.h"
#include "tests/game/data/DataStores.h"
#include "tests/support/TestPopups.h"

namespace {
	class MsgRewardInforTest : public DataStores {
	protected:
		void SetUp() override {
			DataStores::SetUp();
			bubble = Template::Make("Common/RewardBubble", popups.canvas)->Get<EventQM::MsgRewardInfor>();
		}
		Node* GetBackground() { return bubble->node->Find("bgNormal/imgBgNormal"); }
		// The rewards that it shows, with their texts.
		std::string GetRows() {
			std::string rows;
			for (RewardItem* row : bubble->node->GetAllBelow<RewardItem>()) {
				rows += row->node->name + ":" + row->txtRewards->GetText() + " ";
			}
			return rows;
		}

		TestPopups popups;
		Ref<EventQM::MsgRewardInfor> bubble;
	};
}

TEST_F(MsgRewardInforTest, GrowsWithItsRewards) {
	const struct {
		int count;
		float width;
		float left; // how far it moves
	} cases[] = {{2, 56 + 2 * 116, 0}, {5, 56 + 5 * 116, 100}, {6, 56 + 6 * 116, 200}, {1, 56 + 116, 0}};
	const REWARD_TYPE types[] = {REWARD_TYPE::COIN, REWARD_TYPE::GEM, REWARD_TYPE::HEART, REWARD_TYPE::TELFON, REWARD_TYPE::COMBO, REWARD_TYPE::KEY};
	float start = GetBackground()->GetLocalPosition().x;
	for (const auto& one : cases) {
		GameRewards rewards;
		for (int i = 0; i < one.count; i++) {
			rewards.config.push_back({.type = types[i], .quantity = 3600});
		}
		bubble->SetInfor(rewards, 0);
		EXPECT_FLOAT_EQ(GetBackground()->GetSize().x, one.width) << one.count;
		EXPECT_FLOAT_EQ(GetBackground()->GetLocalPosition().x, start - one.left) << one.count;
	}
	bubble->SetInfor({{{.type = REWARD_TYPE::TELFON, .quantity = 2}, {.type = REWARD_TYPE::GEM, .quantity = 5}}}, 0);
	EXPECT_EQ(GetRows(), "gem:5 teflon:x2 ");

	bubble->SetInfor({{{.type = REWARD_TYPE::GEM, .quantity = 5}}}, 2);
	EXPECT_EQ(GetRows(), "");
	EXPECT_EQ(bubble->node->FindBelow("txtAllBoost")->Get<Text>()->GetText(), "x2 all boosters");
	EXPECT_FALSE(bubble->node->FindBelow("objHeartAll")->IsActive());
}

TEST_F(MsgRewardInforTest, ShowsEachKindOfReward) {
	for (int type = int(REWARD_TYPE::COIN); type < int(REWARD_TYPE::NONE); type++) {
		if (type != int(REWARD_TYPE::DECORATE) && type != int(REWARD_TYPE::UPGRADE_FULL_ITEM)) { // these can't be counted
			bubble->SetInfor({{{.type = REWARD_TYPE(type), .quantity = 900}}}, 0);
			EXPECT_EQ(bubble->node->GetAllBelow<RewardItem>().size(), 1u) << type;
		}
	}
}

TEST_F(MsgRewardInforTest, HidesOnceAndAtATouch) {
	int timesHidden = 0;
	bubble->AutoHide(3, [&] { timesHidden++; });
	popups.Wait(1);
	bubble->AutoHide(5, [&] { timesHidden++; });
	popups.Wait(4.9);
	EXPECT_TRUE(bubble->node->IsActive());
	popups.Wait(0.2);
	EXPECT_FALSE(bubble->node->IsActive());
	EXPECT_EQ(timesHidden, 1);

	bubble->node->SetActive(true);
	bubble->SetHideCallBack([&] { timesHidden++; });
	popups.Tap(Vector2(0, 100));
	EXPECT_FALSE(bubble->node->IsActive());
	EXPECT_EQ(timesHidden, 2);
}
