#include "game/contests/LeaderBoardManager.h"

#include "game/contests/LevelScoreCommands.h"
#include "game/level/GameplayManager.h"
#include "game/server/APIHandler.h"

void LeaderBoardManager::GetFriendLeaderBoard(OnBoard onLoaded, int resId, int levelId, int lvlStage) {
	auto take = [onLoaded](std::shared_ptr<APIResultBase> answer) {
		auto result = APIResultBase::Accepted<APIHighScoreGetFriendResult>(answer);
		onLoaded(result ? result->datas.value_or(std::vector<MemberData>()) : std::vector<MemberData>());
	};
	APIHandler::SendPost(APIHighScoreGetFriend(resId, lvlStage, levelId), take, APIHandler::Failed([onLoaded] { onLoaded({}); }));
}

void LeaderBoardManager::GetGlobalLeaderBoard(Action<const std::vector<MemberData>&, const MemberData*> onLoaded, int resId, int LevelId, int lvlStage) {
	APIHighScoreGlobal command;
	command.AddField("rest_id", resId);
	command.AddField("level", LevelId);
	command.AddField("tier", lvlStage);
	auto take = [onLoaded](std::shared_ptr<APIResultBase> answer) {
		auto result = std::dynamic_pointer_cast<APIHighScoreGlobalResult>(answer);
		if (result && result->globalRank) {
			onLoaded(*result->globalRank, result->myRank ? &*result->myRank : nullptr);
		} else {
			onLoaded({}, nullptr);
		}
	};
	APIHandler::SendPost(command, take, APIHandler::Failed([onLoaded] { onLoaded({}, nullptr); }));
}

void LeaderBoardManager::GetTeamLeaderBoard(OnBoard onLoaded) {
	using Gameplay::GameplayManager;
	auto take = [onLoaded](std::shared_ptr<APIResultBase> answer) {
		auto result = APIResultBase::Accepted<APIHighScoreGetTeamResult>(answer);
		onLoaded(result ? result->listMember.value_or(std::vector<MemberData>()) : std::vector<MemberData>());
	};
	APIHandler::SendPost(APIHighScoreGetTeam(GameplayManager::CurrentRestaurant, GameplayManager::CurrentClass, GameplayManager::CurrentLevel), take,
		APIHandler::Failed([onLoaded] { onLoaded({}); }));
}
