#include "game/contests/screens/CompetitionHelpers.h"

#include "engine/ui/Text.h"
#include "game/contests/APIManager.h"
#include "game/data/APIItemMapSupport.h"
#include "game/level/GameplayManager.h"
#include "game/map/screens/UINavigation.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/map/screens/WorldMapController.h"
#include "game/ui/countdowns/CountDownTimeUtil.h"
#include "game/ui/texts/I18nExtension.h"

namespace EventQM {
	Routine CompetitionHelpers::CountDown(Ref<Text> label, int event_id, Action<> onFinished) {
		for (int seconds; (seconds = APIManager::GetTimeRemainingEvent(event_id)) > 0;) {
			label->SetText(CountDownTimeUtil::GetTimeEvent(seconds));
			co_await RealSeconds(1);
		}
		I18nExtension::SetTextI18n(label, "Finished");
		onFinished();
	}

	void CompetitionHelpers::Play() {
		const int restaurant = APIManager::GetRestPlayByEventId(APIManager::currentEventId);
		if (!APIItemMapSupport::RestCanPlayNow(restaurant)) {
			UINavigation::OpenToFetch(restaurant);
		} else if (restaurant == Gameplay::GameplayManager::CurrentRestaurant) {
			PlayNextLevel();
		} else if (WorldMapController* pages = WorldMapController::Instance()) {
			pages->SrollToPageWorldMap(restaurant, true); // once the map is there, the open window calls PlayNextLevel
		}
	}

	void CompetitionHelpers::PlayNextLevel() {
		if (UISelectLevel* levels = UISelectLevel::Instance()) {
			levels->OnClickBtnNextLevel();
		}
	}
}
