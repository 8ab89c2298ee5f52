#include "game/level/GameplayManager.h"

#include "engine/values/Format.h"
#include "game/data/DataManager.h"
#include "game/economy/DataCurrency.h"
#include "game/foundation/Countdown.h"
#include "game/kitchen/RestaurantController.h"
#include "game/kitchen/components/ImageMeaningData.h"
#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/level/hud/UIManager.h"
#include "game/map/APILevelSupport.h"
#include "game/tutorials/TutorialManager.h"

namespace Gameplay {
	void GameplayManager::SetBoostFromMap(BOOST_TYPE type) {
		switch (type) {
			case BOOST_TYPE::MONEY_MAKER: IsUsingBoost_MoneyMaker = true; break;
			case BOOST_TYPE::TEFLON: IsUsingBoost_Teflon = true; break;
			case BOOST_TYPE::FLASH_FRY: IsUsingBoost_FlashFry = true; break;
			case BOOST_TYPE::COMBO: IsUsingBoost_Combo = true; break;
			case BOOST_TYPE::HAPPY_HAND: IsUsingBoost_HelpingHand_AutoServe = true; break;
			default: break;
		}
	}

	void GameplayManager::StartBoost(BOOST_TYPE type, bool& isLimitTime, QuillBarrow::Countdown& countdown, Action<> onEnd) {
		DataCurrency* currency = DataManager::GetDataCurrency();
		if (!currency) {
			throw Error("A booster can't be used before the player's data is there");
		}
		int seconds = currency->GetBoosterUnlimit(type);
		if (isLimitTime && seconds >= 1) {
			// Its time is the player's own: a pause doesn't hold it.
			countdown.Stop();
			countdown.Start(COUNTDOWN_TAG::NONE, seconds, 0, -1, 1, [](int) {}, onEnd);
			return;
		}
		APIManager::Instance()->MinusBoost(type);
		isLimitTime = isLimitTime && seconds >= 1;
	}

	void GameplayManager::OnActiveBoosts(BOOST_TYPE type, bool useInGamePlayPopup, bool useByTutorial) {
		// In tests a level may run without a kitchen.
		RestaurantController* kitchen = RestaurantController::Instance();
		CustomersManager* customers = CustomersManager::Instance();
		auto takeOne = [&] {
			if (!TutorialManager::HasTutorial) {
				APIManager::Instance()->MinusBoost(type);
			}
		};
		switch (type) {
			case BOOST_TYPE::MONEY_MAKER:
				IsUsingBoost_MoneyMaker = true;
				APILevelSupport::ResetCountUseBoost();
				StartBoost(type, IsLimitTimeBoost_MoneyMaker, *moneyMakerBoostCountdown, {this, [this] {
					ShowBoostIcons(IMAGE_MEANING_TYPE::IS_DOUBLE_COIN_ICON, false);
					IsUsingBoost_MoneyMaker = false;
				}});
				ShowBoostIcons(IMAGE_MEANING_TYPE::IS_DOUBLE_COIN_ICON, true);
				break;
			case BOOST_TYPE::TEFLON:
				IsUsingBoost_Teflon = true;
				APILevelSupport::ResetCountUseBoost();
				if (kitchen) {
					kitchen->CheckAndHideAllTimersWhenUsingBoostNoBurnt();
				}
				ShowBoostIcons(IMAGE_MEANING_TYPE::IS_NO_BURNT_ICON, true);
				StartBoost(type, IsLimitTimeBoost_Teflon, *teflonBoostCountdown, {this, [this] {
					ShowBoostIcons(IMAGE_MEANING_TYPE::IS_NO_BURNT_ICON, false);
					IsUsingBoost_Teflon = false;
				}});
				break;
			case BOOST_TYPE::FLASH_FRY:
				IsUsingBoost_FlashFry = true;
				APILevelSupport::ResetCountUseBoost();
				StartBoost(type, IsLimitTimeBoost_FlashFry, *flashFryBoostCountdown, {this, [this] {
					IsUsingBoost_FlashFry = false;
					UpdateKitchenSpeeds();
				}});
				UpdateKitchenSpeeds();
				break;
			case BOOST_TYPE::COMBO:
				IsUsingBoost_Combo = true;
				if (useInGamePlayPopup) {
					if (kitchen) {
						kitchen->UpdateTimeCombo();
					}
					ConvertComboToBoostFromPause();
				}
				StartBoost(type, IsLimitTimeBoost_Combo, *comboBoostCountdown, {this, [this] {
					UI()->UpdateBoostCombo(false, false);
					IsUsingBoost_Combo = false;
				}});
				APILevelSupport::ResetCountUseBoost();
				break;
			case BOOST_TYPE::HAPPY_HAND:
				IsUsingBoost_HelpingHand_AutoServe = true;
				if (useInGamePlayPopup) {
					UI()->UpdateHappyHand(true, true);
				}
				StartBoost(type, IsLimitTimeBoost_HelpingHand, *helpingHandBoostCountdown, {this, [this] {
					UI()->UpdateHappyHand(false, false);
					IsUsingBoost_HelpingHand_AutoServe = false;
				}});
				break;
			case BOOST_TYPE::LOLLIPOP:
			case BOOST_TYPE::GROCERIES:
				takeOne();
				customers->ActiveBoost_LollipopOrGroceries(type == BOOST_TYPE::GROCERIES, useByTutorial);
				break;
			case BOOST_TYPE::HAPPY_HOUR:
				StartHappyHour();
				takeOne();
				break;
			default: break; // offers to go on use the others
		}
	}

	void GameplayManager::ShowBoostIcons(IMAGE_MEANING_TYPE type, bool active) {
		if (RestaurantController* kitchen = RestaurantController::Instance()) {
			kitchen->PerformBoostIcons(type, active);
		}
	}

	void GameplayManager::UpdateKitchenSpeeds() {
		if (RestaurantController* kitchen = RestaurantController::Instance()) {
			kitchen->UpdateTimescalesDurationsFrom_BoostTime(true);
		}
	}

	// Nobody loses patience, and the clock stands still.
	void GameplayManager::StartHappyHour() {
		happyHourBoostCountdown->Stop();
		happyHourBoostCountdown->Start(COUNTDOWN_TAG::GAMEPLAY, ConfigsManager::Instance()->GetRushHourBoostTime(), 0, -1, 1, {this, [this](int seconds) {
			UI()->SetBoostHappyHourCountdownText(Format("{0:00}:{1:00}", seconds / 60, seconds % 60));
		}}, {this, &GameplayManager::EndHappyHour});
		if (TutorialManager::PauseHappyHour) {
			happyHourBoostCountdown->SetTag(COUNTDOWN_TAG::HAPPY_HOUR_PAUSE);
		}
		CustomersManager::Instance()->ActiveBoost_HappyHour(true);
		if (timeCountdown->IsCountdowning()) {
			timeCountdown->SetTag(COUNTDOWN_TAG::RUSH_HOUR_BOOST);
			timeCountdown->Pause();
		}
	}

	void GameplayManager::EndHappyHour() {
		if (timeCountdown->IsCountdowning()) {
			timeCountdown->SetTag(COUNTDOWN_TAG::GAMEPLAY);
			timeCountdown->Resume();
		}
		happyHourBoostCountdown->Stop();
		CustomersManager::Instance()->ActiveBoost_HappyHour(false);
		UI()->SetActiveBoostHappyHourCountdownText(false);
	}
}
