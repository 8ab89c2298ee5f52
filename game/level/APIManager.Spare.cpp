#include "game/level/APIManager.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableAds.h"
#include "game/foundation/ExceptionMan.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/testers/DebugGo.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

namespace ExceptionMan = GlobalQuills::ExceptionMan;

namespace Gameplay {
	void APIManager::IsActiveBackgroudMusic(bool value, bool isResumePause) {
		!value ? PauseMusic() : isResumePause ? ResumeMusic() : StartMusic();
	}

	void APIManager::PlaySound(const std::string& cus, bool isHappy) {
		if (DebugGo::IsInstanced()) {
			return;
		}
		auto found = isCusMale.find(cus);
		if (found == isCusMale.end()) {
			throw ExceptionMan::GetException("not found info of cus: " + cus, isHappy);
		}
		const Configs& configs = ConfigsManager::Instance()->Main();
		const CustomerSounds& sounds = found->second ? configs.maleSounds : configs.femaleSounds;
		const std::vector<TypeAudio>& clips = isHappy ? sounds.happies : sounds.angries;
		int& next = found->second ? (isHappy ? nowMaleHappySound : nowMaleAngrySound) : (isHappy ? nowFemaleHappySound : nowFemaleAngrySound);
		if (!clips.empty()) {
			AudioManager::PlayMusicNormal(clips[size_t(next++) % clips.size()]);
		}
	}

	int APIManager::GetCoins() const {
		return DataManager::Instance()->GetRestaurantCoins(GameplayManager::CurrentRestaurant);
	}

	void APIManager::AddCoin(int addedValue, const AnalyticDatas& datas) {
		if (!DebugGo::IsInstanced()) {
			DataManager::Instance()->AddRestaurantCoins(GameplayManager::CurrentRestaurant, addedValue, datas);
		}
	}

	int APIManager::GetLevelToReachAdsButton() const {
		GameConfigManager* configs = GameConfigManager::Instance();
		return !DebugGo::IsInstanced() && configs && configs->adsConfig ? configs->adsConfig->LevelToReachAdsButton : 3;
	}

	std::string APIManager::GetLocalText(const std::string& term, const TextParameters& parameters) const {
		return DebugGo::IsInstanced() ? term : I18nExtension::GetTextI18n(term, parameters);
	}

	void APIManager::SetLocalText(Text* text, const std::string& term, const TextParameters& parameters) const {
		I18nExtension::SetTextI18n(text, term, parameters);
	}
}
