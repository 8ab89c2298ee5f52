#include "game/contests/screens/DescriptionIcon.h"

#include "game/contests/screens/LevelGoalEventController.h"
#include "game/ui/screens/MsgIndicatorController.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(DescriptionIcon)

void DescriptionIcon::OnPointerDown(const PointerEvent&) {
	LevelGoalEventController* popup = LevelGoalEventController::Instance;
	if (!popup) {
		return;
	}
	AudioManager::PlaySoundBtn();
	for (const Ref<MsgIndicatorController>& bubble : popup->list_msg_condition) {
		bubble->node->SetActive(false);
	}
	if (!msgIndicatorCtrl) {
		MsgIndicatorController::CreateWithMulti(content, {}, {}, {}, {this, [this, popup](MsgIndicatorController* bubble) {
			msgIndicatorCtrl = bubble;
			popup->list_msg_condition.push_back(bubble);
		}}, node);
	}
	msgIndicatorCtrl->OnShow(1.5f);
	msgIndicatorCtrl->SetRectTransform({0, 60});
}
