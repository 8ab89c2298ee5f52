#include "game/level/APIManager.h"

#include "engine/drawing/Sprite.h"
#include "engine/values/Format.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/Booster.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/Deeds.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/ResourceManager.h"
#include "game/data/TableUpgrade.h"
#include "game/foundation/ExceptionMan.h"
#include "game/level/GameplayManager.h"
#include "game/level/TovixUtilities.h"
#include "game/level/hud/CachingFoodOrder.h"
#include "game/level/testers/DebugGo.h"
#include "game/level/testers/Hero.h"
#include "game/ui/effects/Glissa.h"
#include "game/ui/sound/AudioConstant.h"
#include "game/ui/sound/AudioManager.h"

namespace ExceptionMan = GlobalQuills::ExceptionMan;

namespace Gameplay {
	// --- sounds ---
	static void PlayAfter(float delay, Action<> play) {
		if (delay > 0) {
			Glissa::delayedCall(delay, play);
		} else {
			play();
		}
	}

	void APIManager::PlaySound(TypeAudio type, bool force) {
		if (!DebugGo::IsInstanced() && (force || GameplayManager::LevelStarted)) {
			AudioManager::PlayMusicNormal(type);
		}
	}

	void APIManager::PlaySound(const std::string& type, const std::string& itemName, float playTime, float delay) {
		if (DebugGo::IsInstanced() || !GameplayManager::LevelStarted || type.empty()) {
			return;
		}
		PlayAfter(delay, [type, itemName, playTime] {
			if (playTime > 0) {
				AudioManager::PlaySoundCooking(type, playTime, itemName);
			} else {
				AudioManager::PlaySound(type);
			}
		});
	}

	void APIManager::PlaySound_TapFood(const std::optional<std::string>& code, float delay) {
		PlayAfter(delay, [this, code] {
			if (code) {
				PlaySound(*code, "", 0, 0);
			} else {
				PlaySound(TypeAudio::Sound_Tap_Food);
			}
		});
	}

	void APIManager::PlaySoundcus(const std::string& cus, CustomerSound type) {
		if (!DebugGo::IsInstanced()) {
			AudioManager::PlayMusicNormalCus(TypeAudio::None, cus + "_" + std::string(NameOf(type)));
		}
	}

	void APIManager::StopSound(TypeAudio type) {
		if (!DebugGo::IsInstanced()) {
			AudioManager::StopMusicSingle(type);
		}
	}

	void APIManager::StartMusic() {
		LetMusicPlay(false);
	}

	void APIManager::ResumeMusic() {
		LetMusicPlay(true);
	}

	void APIManager::LetMusicPlay(bool isResumed) {
		if (DebugGo::IsInstanced()) {
			return;
		}
		if (!_IsPlayedBackgroudMusic) {
			_IsPlayedBackgroudMusic = true;
			_IsPauseBackgroudMusic = false;
			AudioManager::PlayMusicNormal(TypeAudio::Music_Bg_GamePlay, "", true);
		} else if (_IsPauseBackgroudMusic) {
			_IsPauseBackgroudMusic = false;
			AudioManager::UnPauseAllMusic(isResumed);
		}
	}

	void APIManager::PauseMusic() {
		if (!DebugGo::IsInstanced() && _IsPlayedBackgroudMusic && !_IsPauseBackgroudMusic) {
			_IsPauseBackgroudMusic = true;
			AudioManager::PauseAllMusic();
		}
	}

	void APIManager::StopBackgroudMusic() {
		if (DebugGo::IsInstanced() || !_IsPlayedBackgroudMusic) {
			return;
		}
		_IsPlayedBackgroudMusic = false;
		_IsPauseBackgroudMusic = false;
		AudioManager::StopAllMusic();
		AudioManager::UnPauseAllMusic(false);
	}

	float APIManager::GetSoundVolume() const {
		return AudioConstant::GetVolumeSound();
	}

	void APIManager::SetSoundVolume(float value) {
		AudioConstant::SetVolumeSound(value);
	}

	float APIManager::GetMusicVolume() const {
		return AudioConstant::GetVolumeMusic();
	}

	void APIManager::SetMusicVolume(float value) {
		AudioConstant::SetVolumeMusic(value);
	}

	void APIManager::SetupSounds(const std::vector<std::string>& fels, const std::vector<std::string>& mals) {
		for (const std::string& name : fels) {
			isCusMale[name] = false;
		}
		for (const std::string& name : mals) {
			isCusMale[name] = true;
		}
	}

	// --- belongings ---
	static constexpr int DEBUG_BOOSTERS = 10;
	static constexpr int DEBUG_GEMS = 100;

	int APIManager::GetBoost(BOOST_TYPE type) const {
		if (DebugGo::IsInstanced()) {
			return DEBUG_BOOSTERS;
		}
		DataCurrency* currency = DataManager::GetDataCurrency();
		return currency && type != BOOST_TYPE::BOOST_TYPE_COUNT ? currency->GetBooster(type) : 0;
	}

	void APIManager::MinusBoost(BOOST_TYPE type) {
		if (DebugGo::IsInstanced()) {
			return;
		}
		DataCurrency* currency = DataManager::GetDataCurrency();
		if (!currency) {
			throw ExceptionMan::GetException("DataManager.Instance.m_DataCurrency is null!");
		}
		const Booster* booster = Booster::Find(type);
		if (booster && booster->CanBeFree() && currency->IsBoosterUnlimit(type)) { // none is taken, but quests and achievements count it all the same
			Deeds::TookBooster(type);
			Deeds::UsedBooster(type);
			return;
		}
		currency->MinusBooster(type, 1, {{"change_type", "USE_BOOST"}, {"detail", std::string(NameOf(type))}});
	}

	bool APIManager::IsUnlockedBoost(BOOST_TYPE type) const {
		return DebugGo::IsInstanced() || GameUtils::IsBoostUnlocked(type);
	}

	int APIManager::GetGems() const {
		if (DebugGo::IsInstanced()) {
			return DEBUG_GEMS;
		}
		DataCurrency* currency = DataManager::GetDataCurrency();
		return currency ? currency->GetGems() : 0;
	}

	void APIManager::CostGems(int value, const AnalyticDatas& datas) {
		if (!DebugGo::IsInstanced()) {
			DataManager::GetDataCurrency()->CostGem(value, datas);
		}
	}

	int APIManager::GetUpgradeIndex(const std::string& upgradeName) const {
		return DataManager::Instance()->GetUpgradeDataByConfigName(GameplayManager::CurrentRestaurant, upgradeName) - 1;
	}

	const std::vector<UpgradeData>* APIManager::GetUpgradeDatas() const {
		return TableUpgrade::GetAllUpgradeDataByResId(GameplayManager::CurrentRestaurant);
	}

	// --- the level's course ---
	bool APIManager::IsReplay(int rest, int lv, int stage) const {
		if (DebugGo::IsInstanced()) {
			return false;
		}
		return stage < 1 ? GameUtils::IsCompletedLevel(rest, lv) : GameUtils::IsCompletedLevel(rest, lv, stage);
	}

	Atlas* APIManager::LoadMapCommonAtlas() {
		Atlas* result = nullptr;
		ResourceManager::LoadCommonAtlas([&result](Atlas* atlas) { result = atlas; });
		return result;
	}

	// --- dishes ---
	void APIManager::ServeEffect(const std::string& foodName, Vector3 startPosition, Vector3 endPosition, Action<> onCompleted) {
		CachingFoodOrder::Instance()->CreateFoodToMove(foodName, startPosition, endPosition, onCompleted);
	}

	void APIManager::SetBubble(const std::string& name, Node* bubble) {
		CachingFoodOrder::Instance()->CreateFoodOrder(name, bubble);
	}

	// --- tutorials ---
	static DataManagerBase* GetTutorialStore() {
		DataModel* data = DataManager::GetDataModel();
		return data ? data->tutorial.get() : nullptr;
	}

	static std::string GetEventKey(TutorialEvent trigger) {
		return "gameplay_" + std::string(NameOf(trigger));
	}

	// Below 1 the current one is meant.
	static int Or(int value, int current) {
		return value < 1 ? current : value;
	}

	std::string APIManager::GetKeyTutorial(int rest, int lv, int stage) const {
		return Format("gameplay_{0}_{1}_{2}", rest, lv, stage);
	}

	std::string APIManager::GetTutKeyOfCurrentRestLevelStage(TutorialEvent trigger) const {
		if (trigger != TutorialEvent::None) {
			return GetEventKey(trigger);
		}
		return GetKeyTutorial(GameplayManager::CurrentRestaurant, GameplayManager::CurrentLevel, GameplayManager::CurrentClass);
	}

	bool APIManager::IsFinishedTutorial(TutorialEvent trigger, int rest, int level, int stage) {
		const Hero* hero = Hero::Instance();
		if (hero && hero->notFinishedTutorial != QuillBarrow::BOOL_EXTRA::USELESS) {
			return hero->notFinishedTutorial == QuillBarrow::BOOL_EXTRA::FALSE;
		}
		DataManagerBase* store = GetTutorialStore();
		if (GameplayManager::IsEndless || !store) {
			return true;
		}
		if (trigger != TutorialEvent::None) {
			return store->GetInt(GetEventKey(trigger)) != 0;
		}
		rest = Or(rest, GameplayManager::CurrentRestaurant);
		level = Or(level, GameplayManager::CurrentLevel);
		stage = Or(stage, GameplayManager::CurrentClass);
		// Progress that was set as a whole doesn't mark single lessons, but only the level that was reached. That is compared with the level being
		// played, whichever one is asked about.
		int reachedLevel = store->GetInt(Format("gameplay_reached_{0}_level", rest));
		int reachedStage = reachedLevel >= 1 ? store->GetInt(Format("gameplay_reached_{0}_stage", rest)) : 0;
		if (reachedStage >= 1 && TovixUtilities::IsBiggerOrEqualsCurrentLevel(reachedLevel, reachedStage)) {
			return true;
		}
		return APIItemMapSupport::IsIgnoredKeyTut(rest, level, stage) || store->GetInt(Instance()->GetKeyTutorial(rest, level, stage)) != 0;
	}

	void APIManager::SetFinishedTutorial(TutorialEvent trigger, int rest, int level, int stage, bool setPreviousLevels) {
		DataManagerBase* store = DebugGo::IsInstanced() ? nullptr : GetTutorialStore();
		if (!store) {
			return;
		}
		if (trigger != TutorialEvent::None) {
			store->SetInt(GetEventKey(trigger), 1);
			return;
		}
		rest = Or(rest, GameplayManager::CurrentRestaurant);
		level = Or(level, GameplayManager::CurrentLevel);
		stage = Or(stage, GameplayManager::CurrentClass);
		if (setPreviousLevels) {
			store->SetInt(Format("gameplay_reached_{0}_level", rest), level);
			store->SetInt(Format("gameplay_reached_{0}_stage", rest), stage);
		} else {
			store->SetInt(Instance()->GetKeyTutorial(rest, level, stage), 1);
		}
	}
}
