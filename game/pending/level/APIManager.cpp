/*
 * Gives gameplay code an interface to sound, money, boosts, tutorials and text that has no effect.
 * Getters return {}, which value-initializes the return type: 0, false, a null pointer or an empty
 * string. Setters keep nothing, so volumes and balances read the same after a change. The
 * exception is the tutorial check, which returns true.
 */
#include "engine/core/Node.h"
#include "game/level/APIManager.h"
#include "game/upgrades/UpgradeCfg.h"

// Not there yet.
namespace Gameplay {
	APIManager::APIManager() = default;
	void APIManager::PlaySound(TypeAudio, bool) {}
	void APIManager::PlaySound(const std::string&, const std::string&, float, float) {}
	void APIManager::PlaySound_TapFood(const std::optional<std::string>&, float) {}
	void APIManager::PlaySoundcus(const std::string&, CustomerSound) {}
	void APIManager::PlaySound(const std::string&, bool) {}
	void APIManager::StopSound(TypeAudio) {}
	void APIManager::IsActiveBackgroudMusic(bool, bool) {}
	void APIManager::StopBackgroudMusic() {}
	// Reads 0 even after SetSoundVolume(0.5), so it can't be used to remember a volume and restore
	// it later.
	float APIManager::GetSoundVolume() const { return {}; }
	void APIManager::SetSoundVolume(float) {}
	float APIManager::GetMusicVolume() const { return {}; }
	void APIManager::SetMusicVolume(float) {}
	void APIManager::SetupSounds(const std::vector<std::string>&, const std::vector<std::string>&) {}
	// The stock is 0 for every boost, and MinusBoost changes nothing, so the count can't fall
	// below 0.
	int APIManager::GetBoost(BOOST_TYPE) const { return {}; }
	void APIManager::MinusBoost(BOOST_TYPE) {}
	bool APIManager::IsUnlockedBoost(BOOST_TYPE) const { return {}; }
	int APIManager::GetGems() const { return {}; }
	void APIManager::CostGems(int, const AnalyticDatas&) {}
	// Still 0 after AddCoin(50, ...), since that call drops the amount.
	int APIManager::GetCoins() const { return {}; }
	void APIManager::AddCoin(int, const AnalyticDatas&) {}
	bool APIManager::HasHearts() const { return {}; }
	int APIManager::GetUpgradeIndex(const std::string&) const { return {}; }
	// Here {} makes a null pointer, not an empty vector, so callers must test it before looping.
	const std::vector<UpgradeData>* APIManager::GetUpgradeDatas() const { return {}; }
	bool APIManager::IsReplay(int, int, int) const { return {}; }
	void APIManager::OnLevelCompleted(bool, int) {}
	void APIManager::OnLostHeartPopupButtonPressed_OK() {}
	void APIManager::ShowAds_Interstitial(const std::string&) {}
	void APIManager::Track_SetLastLevelPlayed() {}
	int APIManager::GetLevelToReachAdsButton() const { return {}; }
	// Null as well, so no sprite can be looked up through the result without a test.
	Atlas* APIManager::LoadMapCommonAtlas() { return {}; }
	void APIManager::ServeEffect(const std::string&, Vector3, Vector3, Action<>) {}
	void APIManager::SetBubble(const std::string&, Node*) {}
	std::string APIManager::GetKeyTutorial(int, int, int) const { return {}; }
	// The key is empty for every event, so it can't tell one tutorial from another.
	std::string APIManager::GetTutKeyOfCurrentRestLevelStage(TutorialEvent) const { return {}; }
	// Nobody is sent into a first level that can't be built yet.
	bool APIManager::IsFinishedTutorial(TutorialEvent, int, int, int) { return true; }
	// The flag isn't stored, so IsFinishedTutorial returns true whatever is passed here.
	void APIManager::SetFinishedTutorial(TutorialEvent, int, int, int, bool) {}
	// Gives an empty string, not the key, so a caller that wants visible text must supply its own.
	std::string APIManager::GetLocalText(const std::string&, const TextParameters&) const { return {}; }
	// The Text isn't touched and keeps what it showed before.
	void APIManager::SetLocalText(Text*, const std::string&, const TextParameters&) const {}
	void APIManager::OnCurrencyChange() {}
}
