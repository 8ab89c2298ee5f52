#include "game/level/GameplayManager.h"

#include "engine/core/Time.h"
#include "engine/storage/Preferences.h"
#include "game/data/UpgradeCfg.h"
#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/level/kitchen/RestaurantController.h"

#include <algorithm>

namespace Gameplay {
	// --- items that show themselves ---
	static std::string GetPlayedEffectsKey() {
		return "PlayedUnlockEffectNoTutorial-" + std::to_string(GameplayManager::CurrentRestaurant);
	}

	void GameplayManager::SetPlayedUnlockEffectNoTutorial(const std::string& itemName) {
		Preferences::SetString(GetPlayedEffectsKey(), Preferences::GetString(GetPlayedEffectsKey()) + "[" + itemName + "]");
	}

	bool GameplayManager::GetPlayedUnlockEffectNoTutorial(const std::string& itemName) const {
		return Preferences::GetString(GetPlayedEffectsKey()).find("[" + itemName + "]") != std::string::npos;
	}

	HierachyItem* GameplayManager::GetItemThatPlayUnlockEffectNoTutorial() const {
		if (CurrentClass != 1 || CurrentLevel < 2 || IsReplayedLevel) {
			return nullptr;
		}
		const GameplayConfig& config = ConfigsManager::Instance()->GetRestConfig();
		const std::vector<UpgradeData>* rows = APIManager::Instance()->GetUpgradeDatas();
		if (!config.unlockEffectNoTut || !rows) {
			return nullptr;
		}
		const auto& excluded = config.unlockEffectNoTutExcludeItemNames;
		for (const UpgradeData& row : *rows) {
			if (row.unlockAt != CurrentLevel || std::find(excluded.begin(), excluded.end(), row.configName) != excluded.end()) {
				continue;
			}
			if (GetPlayedUnlockEffectNoTutorial(row.configName)) {
				return nullptr;
			}
			if (HierachyItem* item = RestaurantController::Instance()->TryGetHierachyItem(row.configName)) {
				return item;
			}
		}
		return nullptr;
	}

	// --- objects that grow and shrink ---
	static Routine Grow(Ref<Node> target, Vector3 scale, Action<> onComplete) {
		target->SetLocalScale({0, 0, 0});
		target->SetActive(true);
		float elapsed = 0; // counted here, since Time::now runs on while the level is held
		for (float ratio = 0.1f; ratio < 1; ratio = elapsed * 6) {
			target->SetLocalScale(scale.x * ratio);
			co_await NextFrame();
			elapsed += Time::delta;
			if (!target) {
				co_return;
			}
		}
		target->SetLocalScale(scale);
		onComplete();
	}

	static Routine Shrink(Ref<Node> target, float seconds, Action<> onComplete) {
		float elapsed = 0;
		Vector3 scale = target->GetLocalScale();
		while (target->GetLocalScale() != Vector3{0, 0, 0}) {
			float ratio = std::clamp(elapsed / seconds, 0.0f, 1.0f);
			target->SetLocalScale(scale * ((1 - ratio) * (1 - ratio)));
			co_await NextFrame();
			elapsed += Time::delta;
			if (!target) {
				co_return;
			}
		}
		onComplete();
	}

	void GameplayManager::ActiveAnimation(Node* target, bool active, Action<> onComplete, Vector3 activeScale, float time) {
		if (!target) {
			return;
		}
		if (!active) {
			Instance()->StartRoutine(Shrink(target, time > 0 ? time : 0.2f, onComplete));
			return;
		}
		auto isFlat = [](Vector3 scale) { return scale.x == 0 || scale.y == 0; };
		Vector3 scale = isFlat(activeScale) ? target->GetLocalScale() : activeScale;
		if (isFlat(scale)) {
			scale = CustomersManager::Instance()->GetAnyScaleBubbleValid();
		}
		Instance()->StartRoutine(Grow(target, scale, onComplete));
	}
}
