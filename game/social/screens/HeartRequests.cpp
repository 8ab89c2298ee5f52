#include "game/social/screens/HeartRequests.h"

#include "engine/core/Node.h"
#include "game/data/DataManager.h"
#include "game/server/DataSocial.h"
#include "game/server/SocialPlatformManager.h"
#include "game/social/SocialManager.h"
#include "game/ui/popups/UIUtils.h"

void HeartRequests::Load(const std::string& type, Node* place, Action<const std::vector<FBAppRequestData>&> onLoaded) {
	UIUtils::ShowLoadIndicator(5, {}, place->GetPosition());
	SocialPlatformManager::Instance()->facebookManager.GetAppRequestsData([type, onLoaded](const FacebookManager::Requests& all) {
		UIUtils::HideLoadIndicator();
		if (!all) {
			return;
		}
		std::vector<FBAppRequestData> requests;
		std::vector<int> senders;
		for (const FBAppRequestData& request : *all) {
			const FBAppRequestInfo info = request.TryParseRequestInfo();
			if (info.type == type && request.to.id == DataManager::Get<DataSocial>()->GetFbId()) {
				requests.push_back(request);
				senders.push_back(info.userId);
			}
		}
		onLoaded(requests);
		SocialManager::GetMemberDataList(senders);
	});
}
