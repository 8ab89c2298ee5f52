#include "game/level/kitchen/TouchRules.h"

#include "engine/values/Format.h"
#include "game/level/APIManager.h"
#include "game/level/kitchen/HierachyItem.h"

Listeners<HierachyItemPart*>* TouchRules::GetEvent(HierachyItem& item, USER_INTERACTION_TYPE type) {
	switch (type) {
		case USER_INTERACTION_TYPE::CLICK: return &item.onClick;
		case USER_INTERACTION_TYPE::DOUBLE_CLICK: return &item.onDoubleClick;
		case USER_INTERACTION_TYPE::POINTER_DOWN: return &item.onPointerDown;
		default: return nullptr;
	}
}

void TouchRules::ChangeOwner(HierachyItemPart* owner, bool hide, const PlaySpine& play, int pauseAtPercent) {
	if (hide) {
		owner->SetActive(false);
	} else if (!play.name.empty()) {
		owner->SetState(play);
	} else if (pauseAtPercent >= 0) {
		owner->PauseAndSetPoseAtPercent(pauseAtPercent);
	}
}

void TouchRules::PlayTapSound(const HierachyItemPart* part) {
	Gameplay::APIManager::Instance()->PlaySound_TapFood(part->item_s->TapSound());
}

bool TouchRules::LogFailure(const std::string& rules, const HierachyItemPart* part, const std::string& reason, const std::vector<std::string>& details) {
	std::string text = Format("{0} không chạy ở {1} (index {2}) vì: {3}", rules, part->GetName(), part->SiblingIndex, reason);
	for (const std::string& detail : details) {
		text += "\n" + detail;
	}
	Log::Error(text);
	return false;
}
