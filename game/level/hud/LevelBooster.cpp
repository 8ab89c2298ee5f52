#include "game/level/hud/LevelBooster.h"

#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/foundation/Utilities.Pictures.h"
#include "game/level/APIManager.h"
#include "game/level/BoosterEffect.h"
#include "game/level/GameplayManager.h"
#include "game/level/hud/UIManager.h"
#include "game/ui/effects/Glissa.h"
#include "game/ui/effects/Utilities.Animations.h"
#include "game/ui/input/PointerDownHandler.h"

namespace Gameplay {
	REGISTER(LevelBooster)

	void LevelBooster::OnStart() {
		node->Get<QuillBarrow::PointerDownHandler>()->AddAction(0, {this, [this] { Press(false); }});
	}

	Node* LevelBooster::GetPlace() const {
		return node->GetParent();
	}

	void LevelBooster::Reset() {
		ShowTimeLeft(false);
		ShowMarks(false);
		GetPlace()->SetActive(APIManager::Instance()->IsUnlockedBoost(booster));
		if (GetPlace()->IsActive()) {
			Refresh();
		}
	}

	void LevelBooster::Refresh() {
		int count = APIManager::Instance()->GetBoost(booster);
		bool isRunning = running && running->IsActive(); // a tick stands there
		value->SetActive(count > 0 && !isRunning);
		plus->SetActive(count < 1 && !isRunning);
		number->SetText(std::to_string(count));
	}

	void LevelBooster::Press(bool useByTutorial) {
		const BoosterEffect& effect = BoosterEffect::Find(booster);
		if (effect.isRunning()) {
			return;
		}
		GameplayManager* level = GameplayManager::Instance();
		APIManager::Instance()->PlaySound(TypeAudio::Sound_Click_Button);
		QuillBarrow::Utilities::PressEffect(GetPlace());
		level->UI()->ShowGrowGlowEffect(node->GetPosition(), level->UI()->GetConfigs().boostPressedGrowGlowColor.Value());
		if (APIManager::Instance()->GetBoost(booster) < 1 && !useByTutorial) {
			level->OpenPopup(GAMEPLAY_POPUP_TYPE::BUY_BOOSTER_IN_PLAY, booster);
			return;
		}
		if (!effect.isOfUse()) {
			return;
		}
		GameAnalyticManager::SetUseBoostInLocation();
		GameAnalyticManager::SetBoostChangeLocation(CURRENCY_CHANGE_LOCATION::GAMEPLAY);
		level->StartBoost(booster, {.isLesson = useByTutorial});
		if (int seconds = effect.countSeconds()) {
			ShowRunning(seconds);
		}
		Refresh();
	}

	// --- those that last ---

	void LevelBooster::ShowRunning(int seconds) {
		ShowTimeLeft(true);
		ShowMarks(true);
		process->SetFillAmount(1);
		Glissa::cancel(process->node); // that of the booster used before may still be running
		Glissa::value(process->node, {process.Get(), [process = process.Get()](float left) { process->SetFillAmount(left); }}, 1, 0, float(seconds))
			->setTag(TWEEN_TAG::GAMEPLAY)
			->setOnComplete({this, [this] {
				ShowMarks(false);
				Refresh();
			}});
	}

	void LevelBooster::ShowMarks(bool areShown) {
		for (Node* mark : {running.Get(), check.Get()}) {
			if (mark) {
				mark->SetActive(areShown);
			}
		}
	}

	void LevelBooster::ShowTimeLeft(bool isShown) {
		if (countdown) {
			countdown->node->SetActive(isShown);
		}
	}

	void LevelBooster::SetTimeLeft(const std::string& text) {
		countdown->SetText(text);
	}
}
