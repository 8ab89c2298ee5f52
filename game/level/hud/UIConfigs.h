#pragma once

#include "engine/core/Component.h"
#include "game/foundation/ColorAsString.h"

class Canvas;
class Image;
class ItemComboEffect;
class Sprite;
class Text;

namespace QuillBarrow {
	class PointerDownHandler;
}

namespace Gameplay {
	// What the template of a level's display tells UIManager: its objects, pictures and measures.
	struct UIConfigs {
		struct BubbleCoinDownEffectConfig {
			int rest = 0;
			float offsetX = 0;
			float worldY = 0;
			RECORD(rest, offsetX, worldY)
		};

		Ref<Image> blankBlackBgImage; // behind the recipes
		Ref<Node> uiCanvas;
		Ref<Node> closeDropDown; // the sign that the restaurant closes, once the goal is reached
		Ref<Node> closedGo;      // the banner that says so for a moment, with txtClosed
		Ref<Text> txtClosed;
		Ref<QuillBarrow::PointerDownHandler> pauseButton;
		Ref<ItemComboEffect> itemComboEffect;

		// The goal's bar.
		Ref<Text> processBarText;
		Ref<Node> processBarFillRect;
		Ref<Node> processBarFillGoalVFX;
		Ref<Image> processBarGlowImage;
		Ref<Image> processBarIcon;
		Ref<Node> menuButton;

		// Boosters.
		Ref<Node> boosts; // the buttons of boosters that are used within the level
		Ref<Node> boostComboGo;
		Ref<Node> boostHappyHand;

		// Combos.
		Ref<Image> comboBarFillImage;
		std::vector<Ref<Node>> comboSteps; // they light up from the second serve in a row
		Ref<Image> comboCircleFillImage;
		Ref<Image> comboBgImage;
		Ref<Canvas> comboBubbleEffectCanvas;
		Ref<Node> cheer; // flies up along the counter after a whole run
		Ref<Node> comboFxPrefab;
		Ref<Node> happyHandFxPrefab;

		// Customers left, and what must not happen.
		Ref<Text> countdownText;
		Ref<Image> countdownIcon;
		Ref<Node> endlessIcon;
		std::vector<Ref<Image>> gameplayIcons;

		BubbleCoinDownEffectConfig bubbleCoinDownEffectConfigsDefault;
		std::vector<BubbleCoinDownEffectConfig> bubbleCoinDownEffectConfigs;

		// The parents of effects.
		Ref<Node> flashFryEffectFather;
		Ref<Node> bubbleCoinUpEffectFather;
		Ref<Node> bubbleCoinEffectFather;
		Ref<Node> boostEffectFather;
		Ref<Node> bubbleEffectFather;

		Ref<Sprite> noTrashSprite;
		Ref<Sprite> noBurntSprite;
		Ref<Sprite> noCusLeavesSprite;
		Ref<Sprite> rushHourSprite;
		Ref<Sprite> timeSprite;
		Ref<Sprite> customerSprite;
		Ref<Sprite> customerGoalIconSprite;
		Ref<Sprite> lollipopSprite;
		Ref<Sprite> groceriesSprite;
		Ref<Sprite> servedFoodSprite;
		Ref<Sprite> likeSprite;
		Ref<Sprite> spriteComboBoostBg;
		Ref<Sprite> spriteComboFillNormal;
		Ref<Sprite> spriteComboFillBoost;
		Ref<Sprite> spriteComboFillProcess;
		Ref<Sprite> spriteComboFillProcessBoost;

		float notchScreenRatio = 2.1f; // on longer screens the boosters stand further inside
		int notchBoostsPos = -150;
		float closeBanner_HidePos = 35;
		float closeBanner_ShowPos = -100;
		float closeBanner_TweenTime = 0.5f;
		float bubbleTextCoinUpEffect_FinalCoinScaleMulti = 1.5f;
		float bubbleTextCoinUpEffect_FinalCoinScaleTime = 0.3f;
		float boostEffect_LollipopEffectFlyTime = 2.5f;
		QuillBarrow::ColorAsString boostPressedGrowGlowColor;
		QuillBarrow::ColorAsString coinTopbarGrowGlowColorRushHour;
		std::vector<QuillBarrow::ColorAsString> coinTopbarGrowGlowColorRests; // by restaurant

		RECORD(blankBlackBgImage, uiCanvas, closeDropDown, closedGo, txtClosed, pauseButton, itemComboEffect, processBarText, processBarFillRect,
			processBarFillGoalVFX, processBarGlowImage, processBarIcon, menuButton, boosts, boostComboGo, boostHappyHand, comboBarFillImage, comboSteps, comboCircleFillImage, comboBgImage, comboBubbleEffectCanvas, cheer, comboFxPrefab,
			happyHandFxPrefab, countdownText, countdownIcon, endlessIcon, gameplayIcons, bubbleCoinDownEffectConfigsDefault,
			bubbleCoinDownEffectConfigs, flashFryEffectFather, bubbleCoinUpEffectFather, bubbleCoinEffectFather, boostEffectFather,
			bubbleEffectFather, noTrashSprite, noBurntSprite, noCusLeavesSprite, rushHourSprite, timeSprite, customerSprite,
			customerGoalIconSprite, lollipopSprite, groceriesSprite, servedFoodSprite, likeSprite, spriteComboBoostBg, spriteComboFillNormal,
			spriteComboFillBoost, spriteComboFillProcess, spriteComboFillProcessBoost, notchScreenRatio, notchBoostsPos, closeBanner_HidePos,
			closeBanner_ShowPos, closeBanner_TweenTime, bubbleTextCoinUpEffect_FinalCoinScaleMulti, bubbleTextCoinUpEffect_FinalCoinScaleTime,
			boostEffect_LollipopEffectFlyTime, boostPressedGrowGlowColor, coinTopbarGrowGlowColorRushHour, coinTopbarGrowGlowColorRests)
	};

	// Carries the UIConfigs on the template until UIManager takes them over.
	class UIConfigsController : public Component {
	public:
		UIConfigs configs;

		COMPONENT(UIConfigsController, Component, configs)
	};
}
