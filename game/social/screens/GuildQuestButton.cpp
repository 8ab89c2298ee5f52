#include "game/social/screens/GuildQuestButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/GameUtils.Texts.h"
#include "game/foundation/MonoExtensions.h"
#include "game/map/screens/MapController.h"
#include "game/social/GuildQuestPopupLogic.h"
#include "game/social/SocialManager.h"
#include "game/social/screens/UITeamQuestIntro.h"
#include "game/ui/popups/Arrivals.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/screens/TipText.h"
#include "game/ui/texts/I18nExtension.h"
#include "game/ui/ways/UIUtils.Social.h"

namespace Social::Guild {
	REGISTER(GuildQuestButton)

	void GuildQuestButton::OnStart() {
		btnEvent->onClick.Add(this, &GuildQuestButton::OnClickBtnEvent);
	}

	// --- the time ---

	void GuildQuestButton::Init(GuildQuestManager::Quest data) {
		config = data;
		node->SetActive(true);
	}

	void GuildQuestButton::SetTextTimeRemain() {
		if (config) {
			countdown.Stop();
			countdown = MonoExtensions::InvokeRepeatingSafe(this, &GuildQuestButton::OnCountTime, 0, 1);
		}
	}

	void GuildQuestButton::OnCountTime() {
		if (const int left = GuildQuestManager::GetTimeLeft(config); left > 0) {
			txtTimeRemain->SetText(GameUtils::GetTimeStringMapBtn(left));
			return;
		}
		txtTimeRemain->SetText(I18nExtension::GetTextI18n("Finished"));
		GuildQuestManager::GetRewardEvents(); // if a gift waits already, the map's chain shows it next
		countdown.Stop();
	}

	// --- the way to the quest ---

	void GuildQuestButton::OnClickBtnEvent() {
		if (!UIUtils::CheckInternet()) {
			return;
		}
		GuildQuestManager::currentGuildQuest = config;
		if (!GuildQuestPopupLogic::HasShowIntroPopup(config->id)) {
			UITeamQuestIntro::Open(config, {}, [quest = config] { OpenTeamQuest(quest); });
		} else if (SocialManager::fetchDataSucess) {
			OpenTeamQuest(config);
		} else {
			TipText::Create(node, TipDirection::Up, "unexpected_error_msg");
		}
	}

	void GuildQuestButton::OpenTeamQuest(GuildQuestManager::Quest quest) {
		GuildQuestManager::currentGuildQuest = quest; // by which the popup chooses its tab: SocialController::OpenUsualTab
		if (GuildQuestManager::dictMyRankingData.contains(quest->id)) {
			UIUtils::OpenSocialPopup();
			return;
		}
		UIUtils::ShowLoadIndicator(5);
		MapController* map = MapController::Instance();
		const Action<> open = Arrivals::Await({map, [] { UIUtils::OpenSocialPopup(); }});
		GuildQuestManager::ForceGetTeamQuestMe(quest->id, {map, [open](std::shared_ptr<GuildQuestRankingData> row, const std::string&) {
			const bool isAwaited = Arrivals::EndWait();
			if (row) {
				open();
			} else if (isAwaited) {
				UIUtils::UnexpectErrorNotice();
			}
		}});
	}
}
