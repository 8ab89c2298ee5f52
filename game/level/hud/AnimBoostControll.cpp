#include "game/level/hud/AnimBoostControll.h"

#include "engine/motion/SkeletonView.h"
#include "engine/values/Random.h"
#include "game/data/BOOST_TYPE.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/foundation/MonoExtensions.h"
#include "game/level/APIManager.h"

REGISTER(AnimBoostControll)

void AnimBoostControll::OnEnable() {
	if (const TableGlobal* global = GameConfigManager::FindGlobal()) {
		float seconds = global->timeshowAnimBoostsGameplay;
		repeating = MonoExtensions::InvokeRepeatingSafe(this, &AnimBoostControll::ShowHint, seconds, seconds);
	}
}

void AnimBoostControll::OnDisable() {
	repeating.Stop();
}

void AnimBoostControll::ShowHint() {
	static constexpr BOOST_TYPE types[] = {BOOST_TYPE::HAPPY_HOUR, BOOST_TYPE::LOLLIPOP, BOOST_TYPE::GROCERIES};
	std::vector<int> usable;
	for (int i = 0; i < 3; i++) {
		if (GameUtils::IsBoostUnlocked(types[i]) && Gameplay::APIManager::Instance()->GetBoost(types[i]) >= 1) {
			usable.push_back(i);
		}
	}
	if (usable.empty()) {
		return;
	}
	if (usable.size() > 1) {
		std::erase(usable, indexBoostCurrent); // not the same twice in a row
	}
	indexBoostCurrent = usable[size_t(Random::Range(0, int(usable.size())))];
	const std::pair<Node*, Node*> pictures[] = {{animSpineHappyHours, iconHappyHours}, {animSpineLolliPop, iconLolliPop}, {animSpineGroceries, iconGroceries}};
	for (int i = 0; i < 3; i++) {
		auto [moving, still] = pictures[i];
		moving->SetActive(false); // begins anew when it is shown again
		moving->SetActive(i == indexBoostCurrent);
		still->SetActive(i != indexBoostCurrent);
	}
}
