#include "game/social/API.h"

#include "game/server/APIHandler.h"
#include "game/social/TeamCommands.h"

void Social::API::TeamInviteGetInviting(int userId, int teamId, Action<const std::vector<int>*, std::string> callback) {
	auto take = [callback](std::shared_ptr<APIResultBase> answer) {
		auto result = APIResultBase::Accepted<APITeamGetInvitingResult>(answer);
		callback(result ? &result->userIds : nullptr, result ? "" : answer->GetMessage());
	};
	APIHandler::SendPost(APITeamGetInviting(teamId, userId), take, APIHandler::Failed([callback] { callback(nullptr, "unexpected_error_msg"); }));
}
