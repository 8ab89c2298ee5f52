#include "game/contests/screens/LeaderBoardItemCtrl.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/contests/screens/LevelBoard.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/ResourceManager.h"
#include "game/level/GameplayManager.h"
#include "game/social/SocialManager.h"

REGISTER(LeaderBoardItemCtrl)

void LeaderBoardItemCtrl::Init(const MemberData& data, int index) {
	player = data.id;
	const bool hasScore = data.score >= 0;
	txtRank->SetText(hasScore ? std::to_string(index + 1) : "N/A");
	txtScore->SetText(hasScore ? std::to_string(data.score) : "N/A");
	imgRankTop->SetActive(index == 0);
	imgRank->SetActive(index != 0);
	const bool isMe = player == DataLoginUtils::GetSyncUserId();
	imgBG->SetSprite(isMe ? sprBGMe : sprBGMember);
	scoreBar->SetSprite(isMe ? sprBarMe : sprBarMember);
	ResourceManager::LoadIconCoin(Gameplay::GameplayManager::CurrentRestaurant, {this, [this](Sprite* coin) { imgCoin->SetSprite(coin); }});
	ShowPlayer();
}

void LeaderBoardItemCtrl::ShowPlayer() {
	const auto show = [this, id = player](const std::string& name) {
		return Action<Sprite*>(this, [this, id, name](Sprite* face) {
			if (id == player) { // the row may show somebody else when the face arrives
				ShowFace(name, face);
			}
		});
	};
	const MemberData* member = SocialManager::FindMember(player);
	if (player == LevelBoard::CHEF) {
		ShowFace("Chef", sprChefAvatar);
	} else if (player == DataLoginUtils::GetSyncUserId()) {
		SocialManager::GetMyAvatar(show(DataLoginUtils::GetSyncFullName()));
	} else if (member) {
		SocialManager::GetMemberAvatar(member->id, member->avatar_id, member->avatar_url, show(member->name));
	} else {
		txtName->SetText("...");
		avatarRoot->SetActive(false);
		loadIndicator->SetActive(true);
	}
}

void LeaderBoardItemCtrl::ShowFace(const std::string& name, Sprite* face) {
	txtName->SetText(name);
	imgAvatar->SetSprite(face);
	avatarRoot->SetActive(true);
	loadIndicator->SetActive(false);
}
