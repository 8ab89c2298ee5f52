#include "engine/core/Node.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/data/AssetBundleManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/foundation/ExceptionMan.h"
#include "game/foundation/MonoManager.h"
#include "game/foundation/Utilities.Nodes.h"
#include "game/level/TovixUtilities.h"
#include "game/tutorials/BubblePlacer.h"
#include "game/tutorials/TutorialBackgroundSizeController.h"
#include "game/tutorials/TutorialManager.h"
#include "game/tutorials/UIFocusHelper.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

#include <utility>

// The speech bubble of all lessons. It hangs below no level, so that it moves while one is held.

namespace Gameplay {
	namespace {
		constexpr const char* TEMPLATE = "UI Tutorial";
		constexpr float EFFECT_TIME = 0.2f;
		constexpr float EFFECT_SCALE = 0.96f;
		constexpr float TABLET_SCALE = 0.8f; // on tablets there is less room for the bubble, and letters are larger

		Ref<Node> canvas; // shown while the bubble is
		Ref<Node> bubbleGo;
		Ref<Node> bubbleEffect; // its body, which grows and shrinks
		Ref<Text> contentText;
		Ref<TutorialBackgroundSizeController> tutorialBackgroundSizeController;
		Ref<Node> leftButton;
		Ref<Node> rightButton;
		Ref<Node> iconKey;
		Action<> OnTapBubbleCallback; // called by the first tap only
		Tween effect; // the bubble is coming or going
		Vector3 scale{1, 1, 1}; // on a phone, as the last bubble without an effect wished it
		TutorialManager::BubbleSetup shown; // the bubble that was shown last

		// The callback that came with the bubble is forgotten before it runs: it may show the next bubble, which brings its own.
		void OnTapBubble() {
			if (!OnTapBubbleCallback && !TutorialManager::OnTapBubbleCallback2) {
				if (TovixUtilities::IsInGameplay()) {
					TutorialManager::ActionOnClickBackground();
				}
				return;
			}
			std::exchange(OnTapBubbleCallback, {})();
			TutorialManager::OnTapBubbleCallback2();
			AudioManager::PlaySoundBtn();
		}

		void OnPressOk() {
			if (const Action<> goOn = std::exchange(TutorialManager::OnTapOkeBtnCallBack, {})) {
				goOn();
				AudioManager::PlaySoundBtn();
			} else if (TovixUtilities::IsInGameplay()) {
				TutorialManager::ActionOnClickBackground();
			}
		}

		// Nothing can be touched until it has come or gone.
		void PlayEffect(float from, float to, Action<> onComplete) {
			bool wasTouchable = QuillBarrow::Utilities::GetActiveEventSystem();
			if (wasTouchable) {
				QuillBarrow::Utilities::SetActiveEventSystem(false);
			}
			bubbleEffect->SetLocalScale(from);
			effect = Tween::Scale(bubbleEffect, to, EFFECT_TIME).OnComplete([wasTouchable, onComplete] {
				if (wasTouchable) {
					QuillBarrow::Utilities::SetActiveEventSystem(true);
				}
				onComplete();
			});
		}

		// Ends the running effect at once, and those that its end begins.
		void FinishEffect() {
			while (effect.IsRunning()) {
				Tween(effect).Kill(true);
			}
		}

		void ShowMascot(bool isRight) {
			tutorialBackgroundSizeController->SetMCPos(!isRight, shown.showTapToContinue, shown.showOkBtn, shown.mcEmotion == MC_EMOTION::UPSET);
		}

		// Called again when the screen has got another shape.
		void PlaceBubble() {
			if (!TutorialManager::IsBubbleActive()) {
				return;
			}
			bubbleGo->SetLocalScale(scale * (GameUtils::IsScreenIpad() ? TABLET_SCALE : 1));
			const BubblePlacer::Place wish{canvas->ToWorld(shown.localPosition), shown.showMCOnRightSide};
			ShowMascot(wish.isBirdRight);
			bubbleEffect->SetLocalScale(1);
			bubbleGo->SetPosition({});
			const BubblePlacer::Place place = BubblePlacer().Find(tutorialBackgroundSizeController->GetParts(), wish);
			if (place.isBirdRight != wish.isBirdRight) {
				ShowMascot(place.isBirdRight);
			}
			bubbleGo->SetPosition({place.position, 0});
		}

		void HideCanvas() {
			canvas->SetActive(false);
			leftButton->SetActive(false);
			rightButton->SetActive(false);
		}

		void SetupButton(Node* button, const std::string& text, Action<> action) {
			if (text.empty() || !action) {
				return;
			}
			I18nExtension::SetTextI18n(button->GetChild(0)->Get<Text>(), text);
			button->Get<Button>()->onClick.Clear();
			button->Get<Button>()->onClick.Add(std::move(action));
			button->SetActive(true);
		}
	}

	bool TutorialManager::LoadBundle() {
		if (canvas) {
			return true;
		}
		std::string path = TovixUtilities::GetGeneralBundlePath("general-tutorial");
		QuillBarrow::AssetBundleManager::LoadError error;
		Node* original = QuillBarrow::AssetBundleManager::Instance()->LoadGameObject(path, TEMPLATE, error);
		if (!original) {
			throw GlobalQuills::ExceptionMan::GetException_Bundle(path, TEMPLATE, ToText(error));
		}
		Node* made = original->Clone(QuillBarrow::MonoManager::Instance()->node);
		made->SetActive(false);
		made->Get<Canvas>()->SetSortingOrder(100);
		Ref<Node> bubble = made->GetChild(0);
		Ref<Node> body = bubble->GetChild(0);
		Ref<Node> paper = body->GetChild(0);
		contentText = Ref<Node>(body->Find("content"))->Get<Text>();
		tutorialBackgroundSizeController = paper->Get<TutorialBackgroundSizeController>();
		leftButton = paper->Find("Button Left");
		rightButton = paper->Find("Button Right");
		iconKey = paper->Find("key");
		bubble->Get<Button>()->onClick.Add(OnTapBubble);
		tutorialBackgroundSizeController->AddBtnCallBack(OnPressOk);
		bubbleGo = bubble;
		bubbleEffect = body;
		canvas = made;
		return true;
	}

	bool TutorialManager::IsBubbleActive() {
		return canvas && canvas->IsActive();
	}

	bool TutorialManager::IsLessonShown() {
		return IsBubbleActive() || UIFocusHelper::IsActiveFocus();
	}

	void TutorialManager::ShowBubble(const BubbleSetup& setup) {
		if (!canvas) {
			Log::Error("You need to load bundle of Tutorial before showing!");
			return;
		}
		FinishEffect();
		if (IsBubbleActive()) {
			Hide([setup] { ShowBubble(setup); }, setup.showEffect);
			return;
		}
		if (setup.content) {
			I18nExtension::SetTextI18n(contentText, *setup.content);
		}
		OnTapBubbleCallback = setup.onTapBubbleCallback;
		OnTapOkeBtnCallBack = setup.actionBtnOk;
		iconKey->SetActive(setup.showKey);
		tutorialBackgroundSizeController->SetWidthText();
		tutorialBackgroundSizeController->SetBtnText(setup.btnOkText);
		if (!setup.showEffect) {
			scale = setup.bubbleScale.x == 0 ? Vector3(1, 1, 1) : setup.bubbleScale;
		}
		canvas->SetActive(true);
		shown = setup;
		PlaceBubble();
		UIFocusHelper::onScreenChanged.Remove(PlaceBubble);
		UIFocusHelper::onScreenChanged.Add(PlaceBubble); // anew, so that it comes after the holes
		AudioManager::PlayMusicNormal(TypeAudio::Tutorial_Appear);
		if (setup.showEffect) {
			PlayEffect(EFFECT_SCALE, 1, {});
		}
	}

	void TutorialManager::Hide(Action<> onComplete, bool hideEffect) {
		FinishEffect();
		if (!IsBubbleActive()) {
			return;
		}
		if (hideEffect) {
			PlayEffect(1, EFFECT_SCALE, [onComplete] {
				HideCanvas();
				onComplete();
			});
		} else {
			HideCanvas();
			onComplete();
		}
	}

	void TutorialManager::SetupButtons(const std::string& leftText, const std::string& rightText, Action<> leftAction, Action<> rightAction) {
		if (!canvas || IsBubbleActive()) {
			Log::Error("You need to load / hide bundle of Tutorial before setuping!");
			return;
		}
		SetupButton(leftButton, leftText, std::move(leftAction));
		SetupButton(rightButton, rightText, std::move(rightAction));
	}
}
