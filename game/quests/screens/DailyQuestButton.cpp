#include "game/quests/screens/DailyQuestButton.h"

#include "engine/core/Node.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/GameUtils.Texts.h"
#include "game/foundation/MonoExtensions.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/DailyQuestSegment.h"
#include "game/quests/DailyQuestUtils.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(DailyQuestButton)

void DailyQuestButton::OnEnable() {
	ShowTimeLeft();
	MonoExtensions::InvokeRepeatingSafe(this, &DailyQuestButton::ShowTimeLeft, 1, 1);
}

void DailyQuestButton::OnStart() {
	btnDailyQuest->onClick.Add(this, &DailyQuestButton::OnClickBtnDailyQuest);
	UpdateNewBubbleUi();
	DailyQuestManager::onTaskExpried.Add(this, &DailyQuestButton::UpdateNewBubbleUi);
	PopupManager::onAllPopupsClosed.Add(this, &DailyQuestButton::ShowAgain);
	DailyQuestManager::onUpdateScoreEvent.Add(this, &DailyQuestButton::UpdateRedDot);
	DailyQuestManager::onUpdateRedDot.Add(this, &DailyQuestButton::UpdateRedDot);
}

void DailyQuestButton::OnDestroy() {
	slide.Kill();
}

void DailyQuestButton::ShowTimeLeft() {
	SetText(GameUtils::GetTimeStringMapBtn(int(DailyQuestSegment::GetTimeSegmentLeft().TotalSeconds())));
}

void DailyQuestButton::SetText(const std::string& text) {
	txtCountDown->SetText(text);
}

void DailyQuestButton::UpdateRedDot() {
	redDot->SetActive(DailyQuestManager::HasUnClaimTask());
}

void DailyQuestButton::UpdateNewBubbleUi() {
	bool isNew = DailyQuestUtils::CanShowBubbleNewQuest();
	newTaskBubble->SetActive(isNew);
	if (isNew) {
		PlayAnimation();
	}
}

// Repeats the slide when a popup covered it.
void DailyQuestButton::ShowAgain() {
	if (isUnseen) {
		UpdateNewBubbleUi();
	}
}

// The bubble slides out and back.
void DailyQuestButton::PlayAnimation() {
	slide.Kill();
	isUnseen = true;
	Vector3 place = newTaskBubble->GetLocalPosition();
	newTaskBubble->SetLocalPosition({bubblePosX, place.y, place.z});
	slide = Sequence::Create().Append(Tween::MoveLocalX(newTaskBubble, bubbleAnimPosX, 1)).Wait(1.5f).Append(Tween::MoveLocalX(newTaskBubble, bubblePosX, 1));
	slide.OnComplete(this, [this] { isUnseen = !PopupManager::IsNoActivePopup(); });
}

void DailyQuestButton::OnClickBtnDailyQuest() {
	AudioManager::PlaySoundBtn();
	PopupManager::OpenPopupWindows(UIConstants::UIDailyQuest);
	newTaskBubble->SetActive(false);
	DailyQuestUtils::ResetBubbleNewQuest();
}
