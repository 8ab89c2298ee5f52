#include "game/contests/screens/BtnEventQM.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/contests/APIManager.h"
#include "game/contests/screens/CompetitionHelpers.h"
#include "game/contests/screens/UIIntro.h"
#include "game/contests/screens/UILeaderBoard.h"
#include "game/contests/screens/UIQuest.h"
#include "game/data/GameUtils.Rules.h"
#include "game/ui/popups/Arrivals.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

#include <memory>
#include <utility>

namespace EventQM {
	REGISTER(BtnEventQM)

	// --- what it shows ---

	void BtnEventQM::Show(int id) {
		event_id = id;
		node->SetActive(false); // counts down anew
		node->SetActive(true);
	}

	void BtnEventQM::Hide() {
		event_id = -1;
		node->SetActive(false);
	}

	void BtnEventQM::OnEnable() {
		countdown.Stop();
		countdown = StartRoutine(CompetitionHelpers::CountDown(txtTimeRemain, event_id, [] { APIManager::GetRewardEndEvent(); }));
	}

	void BtnEventQM::OnStart() {
		btnEvent->onClick.Add(this, &BtnEventQM::OnClickBtnEvent);
	}

	// --- what it opens ---

	void BtnEventQM::OnClickBtnEvent() {
		if (!GameUtils::HasInternet()) {
			UIUtils::NoInternetNotice(std::exchange(onHideCallBack, {}));
			return;
		}
		APIManager::currentEventId = event_id;
		UIIntro::ShowOnce(event_id, {this, &BtnEventQM::OpenNext});
	}

	void BtnEventQM::OpenNext() {
		APIManager::CanJoinEventLeader(event_id, {this, &BtnEventQM::OnShowLeaderBoard}, {this, &BtnEventQM::OnShowUIQuest}, {this, &BtnEventQM::OnShowClaimUnlock});
	}

	void BtnEventQM::OnShowUIQuest() {
		PopupManager::OpenPopupWindows(UIConstants::UIQuestEventQM, {.onHideCallBack = std::exchange(onHideCallBack, {})});
	}

	void BtnEventQM::OnShowLeaderBoard() {
		UILeaderBoard::Open(event_id, std::exchange(onHideCallBack, {}));
	}

	// The player joins, and owns the gift for it as soon as the server agrees. ShowJoined shows it once the player only looks at the map. At
	// the end follows what was to follow this button.
	void BtnEventQM::OnShowClaimUnlock() {
		const auto gift = std::make_shared<std::optional<GameRewards>>(); // stays empty without the server's consent
		const Action<> goOn = Arrivals::AwaitBriefly({this, [this, gift](const Action<>& next) { ShowJoined(*gift, next); }}, std::exchange(onHideCallBack, {}));
		const Action<> onAnswer([goOn] {
			UIUtils::HideLoadIndicator();
			goOn();
		});
		UIUtils::ShowLoadIndicator();
		APIManager::SetClaimUnlock(event_id, {this, [gift, onAnswer](const GameRewards& given) {
			*gift = given;
			onAnswer();
		}}, {this, onAnswer});
	}

	// Shows the gift for joining, and then the lists.
	void BtnEventQM::ShowJoined(const std::optional<GameRewards>& gift, Action<> next) {
		if (gift) {
			UIQuest::OpenWithGift(*gift, {this, [this, next] { UILeaderBoard::Open(event_id, next); }});
		} else {
			next();
		}
	}
}
