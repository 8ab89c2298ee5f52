#include "game/quests/screens/DailyBonusMissOut.h"

#include "engine/core/Node.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/quests/DataDailyBonus.h"
#include "game/quests/TableDailyBonus.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/ways/UIUtils.Shop.h"

REGISTER(DailyBonusMissOut)

void DailyBonusMissOut::Init(const DailyBonusData& missed, Action<> startOver, Action<> keepProgress) {
	day = missed.day;
	price = missed.miss_day_cost;
	startOverCallBack = std::move(startOver);
	saveProgressCallBack = std::move(keepProgress);
	txtPrice->SetText(price);
	node->SetActive(true);
	GameAnalyticManager::TrackEvent("DAILYBONUS_MISS_A_DAY", {{"day", day}});
}

void DailyBonusMissOut::OnStart() {
	btnStartOver->onClick.Add(this, &DailyBonusMissOut::OnClickBtnStartOver);
	btnSaveProgress->onClick.Add(this, &DailyBonusMissOut::OnClickBtnSaveProgress);
}

void DailyBonusMissOut::OnClickBtnStartOver() {
	AudioManager::PlaySoundBtn();
	End("DAILYBONUS_START_OVER", startOverCallBack);
}

void DailyBonusMissOut::OnClickBtnSaveProgress() {
	AudioManager::PlaySoundBtn();
	DataCurrency* wallet = DataManager::GetDataCurrency();
	if (wallet->GetGems() < price) {
		UIUtils::OpenSmallIAP(price - wallet->GetGems());
		return;
	}
	DataDailyBonus::Get().SetInt("save_progress", 1); // only noted: no rule asks for it
	wallet->CostGem(price, {{"change_type", "DAILYBONUS_SAVE_PROGRESS"}, {"day", day}});
	End("DAILYBONUS_SAVE_PROGRESS", saveProgressCallBack);
}

void DailyBonusMissOut::End(const char* event, const Action<>& answer) {
	node->SetActive(false);
	answer();
	GameAnalyticManager::TrackEvent(event, {{"day", day}});
}
