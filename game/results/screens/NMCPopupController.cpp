#include "game/results/screens/NMCPopupController.h"

#include "engine/ui/Text.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/hud/SupportUIGameplay.h"
#include "game/ui/texts/I18nExtension.h"

using Gameplay::ConfigsManager;
using Gameplay::GameplayManager;

REGISTER(NMCPopupController)

void NMCPopupController::UpdateUI() {
	Base::UpdateUI();
	I18nExtension::SetTextI18n(warningPopupReasonText, "GamePlay/NEED_MORE_CUSTOMER_REASON2",
		{{"NUM_CUS", std::to_string(ConfigsManager::Instance()->GetOfferCusWhenRushHour())}});
	I18nExtension::SetTextI18n(txtReasonLose, "GamePlay/txt_goal_not_enough");
	ShowReasonLose(GetModePlay());
}

static std::string GetFocusText() {
	const std::pair<MODE_GAMEPLAY, const char*> texts[] = {{MODE_GAMEPLAY::COIN, "Tutorial/gp_nmc_level_coin"},
		{MODE_GAMEPLAY::SERVED_FOOD, "Tutorial/gp_nmc_level_dish"}, {MODE_GAMEPLAY::SERVED_CUSTOMERS, "Tutorial/gp_nmc_level_customer"},
		{MODE_GAMEPLAY::LIKE, "Tutorial/gp_nmc_level_like"}};
	for (auto [mode, text] : texts) {
		if (GameplayManager::Instance()->IsMode(mode)) {
			return text;
		}
	}
	return {};
}

void NMCPopupController::ShowFocusAnim() {
	if (!GameplayManager::DelayingForGameOver) {
		Vector3 progress = SupportUIGameplay::Instance()->GetFocusGoalProgres();
		ShowFocus("cus_mode_gp", progress, progress, GetFocusText());
	}
}

void NMCPopupController::PlayAnimToIcon(Action<> onFinishAnim) {
	SupportUIGameplay* display = SupportUIGameplay::Instance();
	FlyToDisplay(display->GetPosIconCus(), display->GetIconCus(), onFinishAnim);
}
