#include "game/level/hud/UIManager.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/foundation/Utilities.Pictures.h"
#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/ui/effects/EffectManager.h"
#include "game/ui/effects/Utilities.Animations.h"
#include "game/ui/popups/UIUtils.h"

namespace Gameplay {
	void UIManager::UpdateBoostValue(BOOST_TYPE type) {
		int count = APIManager::Instance()->GetBoost(type);
		bool isRunning = type == BOOST_TYPE::HAPPY_HOUR && configs.boostHappyHourActiveRoot->IsActive(); // a tick stands there
		auto show = [=](Node* value, Text* number, Node* plus) {
			value->SetActive(count > 0 && !isRunning);
			plus->SetActive(count < 1 && !isRunning);
			number->SetText(std::to_string(count));
		};
		switch (type) {
			case BOOST_TYPE::LOLLIPOP:
				show(configs.boostValueGo_Lollipop, configs.boostLollipopNumberText, configs.boostPlusGo_Lollipop);
				break;
			case BOOST_TYPE::GROCERIES:
				show(configs.boostValueGo_Groceries, configs.boostGroceriesNumberText, configs.boostPlusGo_Groceries);
				break;
			case BOOST_TYPE::HAPPY_HOUR:
				show(configs.boostValueGo_HappyHour, configs.boostHappyHourNumberText, configs.boostPlusGo_HappyHour);
				break;
			default: break;
		}
	}

	void UIManager::SetActiveBoostHappyHourCountdownText(bool active) {
		configs.boostHappyHourCountdownText->node->SetActive(active);
	}

	void UIManager::SetBoostHappyHourCountdownText(const std::string& text) {
		configs.boostHappyHourCountdownText->SetText(text);
	}

	// The button answers the finger. False when the player has none left, and is offered some instead.
	bool UIManager::PressBoost(Node* button, BOOST_TYPE type, bool useByTutorial) {
		APIManager::Instance()->PlaySound(TypeAudio::Sound_Click_Button);
		QuillBarrow::Utilities::PressEffect(button);
		ShowGrowGlowEffect(button->GetPosition(), configs.boostPressedGrowGlowColor.Value());
		if (APIManager::Instance()->GetBoost(type) >= 1 || useByTutorial) {
			return true;
		}
		GameplayManager::Instance()->OnActivePopup(GAMEPLAY_POPUP_TYPE::BUY_BOOSTER_IN_PLAY, true, MODE_GAMEPLAY::MODE_GAMEPLAY_COUNT, type);
		return false;
	}

	static void UseBoost(BOOST_TYPE type, bool useByTutorial) {
		GameAnalyticManager::SetUseBoostInLocation();
		GameAnalyticManager::SetBoostChangeLocation(CURRENCY_CHANGE_LOCATION::GAMEPLAY);
		GameplayManager::Instance()->OnActiveBoosts(type, false, useByTutorial);
	}

	void UIManager::OnBoostButtonPressed_HappyHour(bool useByTutorial) {
		if (GameplayManager::Instance()->IsUsingBoost_HappyHour() || !PressBoost(configs.boostHappyHourGo, BOOST_TYPE::HAPPY_HOUR, useByTutorial)) {
			return;
		}
		UseBoost(BOOST_TYPE::HAPPY_HOUR, useByTutorial);
		SetActiveBoostHappyHourCountdownText(true);
		configs.boostHappyHourActiveRoot->SetActive(true);
		configs.boostHappyHourCheck->SetActive(true);
		UpdateBoostValue(BOOST_TYPE::HAPPY_HOUR);
		Image* process = configs.boostHappyHourActiveProcess.Get();
		process->SetFillAmount(1);
		Glissa::cancel(process->node); // the last one's may end a little later than its time
		Glissa::value(process->node, {process, [process](float value) { process->SetFillAmount(value); }}, 1, 0, float(ConfigsManager::Instance()->GetRushHourBoostTime()))
			->setTag(TWEEN_TAG::GAMEPLAY)
			->setOnComplete({this, [this] {
				configs.boostHappyHourActiveRoot->SetActive(false);
				configs.boostHappyHourCheck->SetActive(false);
				UpdateBoostValue(BOOST_TYPE::HAPPY_HOUR);
			}});
	}

	void UIManager::OnBoostButtonPressed_Lollipop(bool isGroceries, bool useByTutorial) {
		BOOST_TYPE type = isGroceries ? BOOST_TYPE::GROCERIES : BOOST_TYPE::LOLLIPOP;
		if (!PressBoost(isGroceries ? configs.boostGroceriesGo : configs.boostLollipopGo, type, useByTutorial)) {
			return;
		}
		bool isNeedless = !isGroceries && GameplayManager::Instance()->IsUsingBoost_HappyHour();
		if (isNeedless || !CustomersManager::Instance()->HasBubbleActiveAndNotCompleted(isGroceries)) {
			return;
		}
		UseBoost(type, useByTutorial);
		UpdateBoostValue(type);
	}

	// --- signs of the boosters that last ---
	void UIManager::SetComboLook(bool isBoosted) {
		configs.comboBgImage->SetSprite(configs.spriteComboBoostBg);
		configs.comboCircleFillImage->SetSprite(isBoosted ? configs.spriteComboFillBoost : configs.spriteComboFillNormal);
		configs.comboBarFillImage->SetSprite(isBoosted ? configs.spriteComboFillProcessBoost : configs.spriteComboFillProcess);
	}

	// It grows in the middle of the screen and flies to its place.
	void UIManager::FlyIn(Node* sign, Node* original, Action<> onArrived) {
		sign->SetActive(false);
		Node* copy = original->Clone(configs.uiCanvas);
		copy->SetActive(true);
		copy->SetLocalRotation({});
		copy->SetPosition({0, -216, 0});
		copy->SetLocalScale(0.2f);
		Tween::Scale(copy, 1, 1.5f);
		Vector3 to = sign->GetPosition();
		EffectManager::FollowArc(copy, {0, -216}, {to.x, to.y}, -864, 1, {this, [sign = Ref<Node>(sign), copy = Ref<Node>(copy), onArrived] {
			if (sign) {
				sign->SetActive(true);
				Sequence::Create().Append(Tween::Scale(sign, {1.1f, 1.1f, 1}, 0.1f)).Append(Tween::Scale(sign, {0.9f, 0.9f, 1}, 0.2f))
					.Append(Tween::Scale(sign, {1, 1, 1}, 0.1f));
			}
			if (copy) {
				copy->Destroy();
			}
			onArrived();
		}});
	}

	void UIManager::UpdateBoostCombo(bool active, bool playAnim) {
		if (isPlayAnimComboFx) {
			return;
		}
		configs.boostComboGo->SetActive(active);
		if (!playAnim) {
			configs.comboBgImage->node->SetActive(active);
			SetComboLook(active);
			return;
		}
		isPlayAnimComboFx = true;
		SetComboLook(true);
		FlyIn(configs.boostComboGo, configs.comboFxPrefab, {this, [this] {
			SetComboLook(true);
			isPlayAnimComboFx = false;
		}});
	}

	void UIManager::UpdateHappyHand(bool active, bool playAnim) {
		if (isPlayAnimHappyHand) {
			return;
		}
		configs.boostHappyHand->SetActive(active);
		if (playAnim) {
			isPlayAnimHappyHand = true;
			FlyIn(configs.boostHappyHand, configs.happyHandFxPrefab, {this, [this] { isPlayAnimHappyHand = false; }});
		}
	}

	void UIManager::HideBoostCombo() {
		configs.boostComboGo->SetActive(false);
	}

	void UIManager::HideHappyHand() {
		configs.boostHappyHand->SetActive(false);
	}
}
