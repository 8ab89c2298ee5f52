#include "game/social/screens/GuildQuestButtonController.h"

#include "game/map/PreviewManager.h"
#include "game/map/screens/MapController.h"
#include "game/social/GuildQuestManager.h"
#include "game/social/GuildQuestPopupLogic.h"
#include "game/social/SocialManager.h"
#include "game/social/screens/GuildQuestButton.h"

namespace Social::Guild {
	REGISTER(GuildQuestButtonController)

	void GuildQuestButtonController::OnCreate() {
		Base::OnCreate();
		GuildQuestManager::onQuestsChanged.Add(this, &GuildQuestButtonController::UpdateButton);
		PreviewManager::onRead.Add(this, &GuildQuestButtonController::UpdateButton);
	}

	void GuildQuestButtonController::UpdateButton() {
		HideAllButton();
		if (SocialManager::IsUnlockSocial() && SocialManager::IsJoinTeam()) {
			Init();
			// On a slow line, the map's chain has passed both steps before the answer.
			GuildQuestManager::GetRewardEvents([](const std::vector<int>*) {
				MapController::LookAgain(GuildQuestPopupLogic::CanAutoPopupRewardTeamQuest);
				MapController::LookAgain(GuildQuestPopupLogic::CanAutoPopupTeamQuestIntro);
			});
		}
	}

	void GuildQuestButtonController::Init() {
		const auto& quests = GuildQuestManager::listGuildQuestConfigs;
		for (size_t i = 0; i < listButtons.size() && i < quests.size(); i++) {
			if (GuildQuestManager::GetTimeLeft(quests[i]) > 0) {
				listButtons[i]->Init(quests[i]);
			}
		}
	}

	void GuildQuestButtonController::HideAllButton() {
		for (const Ref<GuildQuestButton>& button : listButtons) {
			button->node->SetActive(false);
		}
	}
}
