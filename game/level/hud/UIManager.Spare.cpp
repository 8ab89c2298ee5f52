#include "game/level/hud/UIManager.h"

#include "game/level/APIManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/hud/LevelBooster.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"

namespace Gameplay {
	Sprite* UIManager::GetSprite(const std::string& code) const {
		const std::pair<const char*, Sprite*> sprites[] = {{"rushhour", configs.rushHourSprite}, {"like", configs.likeSprite}, {"dish", configs.servedFoodSprite},
			{"customer", configs.customerSprite}, {"customer_goal_icon", configs.customerGoalIconSprite}};
		for (auto [name, sprite] : sprites) {
			if (code == name) {
				return sprite;
			}
		}
		return nullptr;
	}

	void UIManager::UpdateBoostValue(BOOST_TYPE type) {
		if (LevelBooster* button = FindButton(type)) {
			button->Refresh();
		}
	}

	void UIManager::OnLevelCompletedPressed_Retry(const GameplayDataRow* customDataRow) {
		APIManager::Instance()->PlaySound(TypeAudio::Sound_Click_Button);
		GameplayManager::Instance()->OnLevelCompletedButtonPressed_Retry(customDataRow);
	}

	void UIManager::OnShowedAdsFail(bool isCanShow) {
		if (!isCanShow) {
			APIManager* texts = APIManager::Instance();
			UIUtils::ShowMsgBox({.message = texts->GetLocalText("NO_ADS_POPUP_CONTENT"), .title = "title_no_ads", .yesText = texts->GetLocalText("OK")});
		}
	}
}
