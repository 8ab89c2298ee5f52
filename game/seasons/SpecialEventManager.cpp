#include "game/seasons/SpecialEventManager.h"

#include "game/data/DataManager.h"
#include "game/data/DownloadController.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/InstalledVersions.h"
#include "game/foundation/Logger.h"
#include "game/level/GameplayManager.h"
#include "game/map/ContestHelpers.h"
#include "game/seasons/DataEventFood.h"

#include <algorithm>

namespace EventSP {
	const RewardState* EventData::FindReward(int level) const {
		auto state = std::ranges::find(reward_state, level, &RewardState::num_level);
		return state == reward_state.end() ? nullptr : &*state;
	}

	// --- its file ---

	void SpecialEventManager::CheckNeedDownloadBundle() {
		if (!eventData || eventData->enable_download != 1) {
			return;
		}
		const std::string& key = eventData->key_download;
		const int version = InstalledVersions::GetDownloadedVersion(key);
		DownloadController* downloads = DownloadController::Instance();
		if (!downloads || (version != 0 && version >= eventData->modelDownload.version)) {
			return;
		}
		Logger::Instance()->Debug<SpecialEventManager>("start download event special");
		auto files = std::make_shared<FileConfigures>();
		(*files)[key] = eventData->modelDownload;
		downloads->OnDownloadSingleFile(files, {}, {}, {}, key);
	}

	// --- the calendar ---

	int SpecialEventManager::GetTimeRemainingEvent() {
		return eventData ? ContestHelpers::GetSecondsOpen(eventData->time_from, eventData->time_to) : 0;
	}

	static bool IsInstalled(const std::string& key, int version) {
		return InstalledVersions::GetDownloadedVersion(key) >= version;
	}

	// The event runs, its files are here, and the player has come to that level.
	bool SpecialEventManager::IsOpen(const LevelConfigure& from) {
		return GameUtils::IsFeatureUnlocked(from) && GetTimeRemainingEvent() > 0 && IsInstalled(eventData->key_download, 1)
			&& std::ranges::all_of(eventData->require_bundles_ver, [](const auto& bundle) { return IsInstalled(bundle.first, bundle.second); });
	}

	bool SpecialEventManager::IsShowEvent() {
		return eventData && IsOpen(eventData->unlockBtn);
	}

	bool SpecialEventManager::IsShowEventPopup() {
		return eventData && IsOpen(eventData->unlockLevel) && !IsCompleteEvent();
	}

	// --- the player's progress ---

	DataEventFood* SpecialEventManager::Progress() {
		return DataManager::Get<DataEventFood>();
	}

	bool SpecialEventManager::IsCompleteEvent() {
		return eventData && IsClaimGiftLevel(eventData->num_level);
	}

	bool SpecialEventManager::IsClaimGiftLevel(int level) {
		return Progress()->IsClaimGiftLevel(GetId(), level);
	}

	void SpecialEventManager::SetKeyClaimGift(int level) {
		Progress()->SetClaimGiftLevel(GetId(), level);
	}

	bool SpecialEventManager::IsShowUnlockCard(int level) {
		return Progress()->IsShowUnLockCard(GetId(), level);
	}

	void SpecialEventManager::SetKeyUnlockCard(int level) {
		Progress()->SetUnLockCard(GetId(), level);
	}

	int SpecialEventManager::GetLevel() {
		return Progress()->GetLevel(GetId());
	}

	void SpecialEventManager::SetLevel(int level) {
		if (eventData && !eventData->reward_state.empty() && level <= eventData->reward_state.back().num_level) {
			Progress()->SetLevel(GetId(), level);
		}
	}

	// The earlier event's table is gone, so the player gets what the same card is worth in the present event.
	GameRewards SpecialEventManager::TakeEarlierGift() {
		for (const auto& [id, progress] : Progress()->GetRecords()) {
			// Without an event, GetId is 0, and no id is below that.
			const RewardState* state = id < GetId() ? eventData->FindReward(progress.level) : nullptr;
			if (state && !Progress()->IsClaimGiftLevel(id, progress.level)) {
				Progress()->SetClaimGiftLevel(id, progress.level);
				return state->reward;
			}
		}
		return {};
	}

	// --- the level being played ---

	void SpecialEventManager::CachePlaySpecialEvent() {
		mapCurrent = Gameplay::GameplayManager::CurrentRestaurant;
	}

	// --- nothing calls these yet ---

	bool SpecialEventManager::CanAutoPopupFirstTime() {
		if (!IsShowEventPopup()) {
			return false;
		}
		ModelDataEventFood progress = Progress()->GetModelData(GetId());
		if (progress.atp != 0) {
			return false;
		}
		progress.atp = 1;
		Progress()->SaveModelData(progress);
		return true;
	}
}
