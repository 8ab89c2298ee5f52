#include "game/quests/screens/WinningStreakController.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/quests/WinningStreakManager.h"
#include "game/ui/popups/UIUtils.h"

#include <algorithm>

REGISTER(WinningStreakController)

static constexpr float COUNT_TIME = 1;

void WinningStreakController::CheckShowIconBonus() {
	int percent = WinningStreakManager::GetNextCoinBonus();
	objBonus->SetActive(percent > 0);
	if (percent <= 0) {
		return;
	}
	SetPercent(percent);
	if (!WinningStreakManager::HasKeyCountAnim(percent)) {
		WinningStreakManager::SetKeyCountAnim(percent);
		txtBonus->SetText("0%");
		Tween::DelayedCall(1, {this, [this, percent] { CountUp(percent); }});
	}
}

// One flame for each step of the bonus, as far as there are flames.
static std::string GetFlame(int percent) {
	constexpr int flames = 4;
	const auto& steps = GameConfigManager::GetGlobal().winningStreakData;
	int step = int(std::ranges::count_if(steps, [percent](const WinningStreakModel& row) { return row.coinBonus <= percent; }));
	return step <= 1 ? "default" : std::to_string(std::min(step, flames));
}

void WinningStreakController::SetPercent(int percent) {
	txtBonus->SetText(std::to_string(percent) + "%");
	flame->GetSkeleton()->SetSkin(GetFlame(percent));
}

void WinningStreakController::CountUp(int percent) {
	flame->GetState()->SetAnimation(0, "grow", false);
	flame->GetState()->AddAnimation(0, "idle", true);
	UIUtils::OnPlayCountAnimation(0, percent, COUNT_TIME, txtBonus, "", {}, "%");
}

void WinningStreakController::PlayLost(int percent) {
	flame->GetState()->SetAnimation(0, "lost", false);
	UIUtils::OnPlayCountAnimation(percent, 0, COUNT_TIME, txtBonus, "", {}, "%");
}
