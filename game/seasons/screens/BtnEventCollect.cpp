#include "game/seasons/screens/BtnEventCollect.h"

#include "engine/ui/Text.h"
#include "game/data/GameUtils.Texts.h"
#include "game/foundation/MonoExtensions.h"
#include "game/seasons/EventManager.h"
#include "game/ui/texts/I18nExtension.h"

namespace EventCL {
	REGISTER(BtnEventCollect)

	void BtnEventCollect::CheckShowBtn() {
		node->SetActive(EventManager::IsUnlock() && EventManager::GetTimeRemainingCurrentEvent() > 0);
	}

	void BtnEventCollect::OnEnable() {
		countdown = MonoExtensions::InvokeRepeatingSafe(this, &BtnEventCollect::ShowTimeRemain, 0, 1);
	}

	void BtnEventCollect::ShowTimeRemain() {
		const int seconds = EventManager::GetTimeRemainingCurrentEvent();
		if (seconds > 0) {
			txtTimeRemain->SetText(GameUtils::GetTimeStringMapBtn(seconds));
			return;
		}
		I18nExtension::SetTextI18n(txtTimeRemain, "Recipes/btn_event");
		countdown.Stop();
		node->SetActive(false);
	}
}
