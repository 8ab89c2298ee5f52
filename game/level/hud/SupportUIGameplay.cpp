#include "game/level/hud/SupportUIGameplay.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/values/Format.h"
#include "game/foundation/CheatManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/ui/effects/Glissa.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(SupportUIGameplay)

void SupportUIGameplay::SetUpTopbar(bool isCountDown, int numCondition, bool isActiveComboBar) {
	for (size_t i = 0; i < listBg.size(); i++) {
		listBg[i]->SetActive(int(i) == numCondition);
	}
	combo->SetActive(isActiveComboBar);
	bool hasClock = isCountDown && Gameplay::GameplayManager::Instance()->IsMode(MODE_GAMEPLAY::TIME);
	groupCus->SetActive(isCountDown && !hasClock);
	groupTimer->SetActive(hasClock);
	if (hasClock) {
		int seconds = Gameplay::GameplayDataManager::Instance()->GetCurrentGameplayDataRow()->timeLevel;
		timeTotal = QuillBarrow::CheatManager::GetValue(CHEAT_TAG::LEVEL_TIME, seconds);
		SetCountDownTimer(timeTotal);
	}
}

void SupportUIGameplay::SetCountDownTimer(int timeRemain) {
	float passed = timeTotal > 0 ? float(timeTotal - timeRemain) / float(timeTotal) : 1;
	imgTimer->SetFillAmount(passed);
	imgTimer->SetColor(passed <= 0.6f ? colorTime1 : passed <= 0.7f ? colorTime2 : passed <= 0.8f ? colorTime3 : passed <= 0.9f ? colorTime4 : colorTime5);
	txtTimer->SetText(Format("{0}:{1:D2}", timeRemain / 60, timeRemain % 60));
	if (timeRemain <= 15) {
		float size = timeRemain <= 5 ? 1.25f : 1.15f;
		Glissa::cancel(txtTimer->node);
		txtTimer->node->SetLocalScale(1);
		Glissa::scale(txtTimer->node, {size, size, 1}, 0.15f)->setLoopPingPong(1);
	}
	if (timeRemain >= 6 && timeRemain <= 10) {
		AudioManager::PlayMusicNormal2(TypeAudio::TimeClock);
	}
}

// --- places ---

Vector3 SupportUIGameplay::GetPosGoal() const {
	return iconGoal->GetPosition();
}

Vector3 SupportUIGameplay::GetPosIconCus() const {
	return iconCus->GetPosition();
}

Vector3 SupportUIGameplay::GetPosIconTime() const {
	return iconTime->GetPosition();
}

Vector3 SupportUIGameplay::GetPosCondition(MODE_GAMEPLAY mode) const {
	auto icon = listGamePlayModeIcons.find(mode);
	return (icon == listGamePlayModeIcons.end() ? listCondition.at(0) : icon->second)->GetPosition();
}

Vector3 SupportUIGameplay::GetFocusGoalProgres() const {
	return focusGoalProgress->GetPosition();
}

void SupportUIGameplay::HideAllIcon() {
	SetIconScale(0);
}

void SupportUIGameplay::ShowAllIcon() {
	SetIconScale(1);
}

void SupportUIGameplay::SetIconScale(float scale) {
	for (const Ref<Node>& icon : {iconGoal, iconCus, iconTime}) {
		icon->SetLocalScale(scale);
	}
	for (const Ref<Node>& icon : listCondition) {
		icon->SetLocalScale(scale);
	}
}

// --- nothing calls these yet ---

Vector3 SupportUIGameplay::GetFocusIconGoal() const {
	return focusGoalIcon->GetPosition();
}
