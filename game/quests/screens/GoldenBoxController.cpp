#include "game/quests/screens/GoldenBoxController.h"

#include "engine/drawing/Sprite.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/AssetBundleLoader.h"
#include "game/level/GameplayManager.h"
#include "game/level/LevelEnding.h"
#include "game/quests/GoldenBoxManager.h"
#include "game/quests/WinningStreakManager.h"
#include "game/seasons/EventManager.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(GoldenBoxController)

using Gameplay::GameplayManager;

void GoldenBoxController::OnEnable() {
	objWarning->SetActive(false);
	const std::pair<Ref<Button>, const char*> bubbles[] = {{bubbleGolden, "infor_lose_golden_box"}, {bubbleWinningStreak, "infor_lose_winning_streak"},
		{bubbleIngredient, "infor_lose_recipes"}};
	for (const auto& [bubble, key] : bubbles) {
		bubble->onClick.Clear();
		bubble->onClick.Add({this, [this, bubble = bubble, key = key] { ShowBubbleInfor(bubble, key); }});
	}
}

// Whoever gives up an event's level loses nothing of this.
bool GoldenBoxController::CheckShowWarning() {
	if (isCallShow || !LevelEnding::Get().isOfMap) {
		return false;
	}
	isCallShow = true;
	CheckShowGoldenBox();
	CheckShowWinStreak();
	CheckShowIngredient();
	objWarning->SetActive(showWarning);
	return showWarning;
}

void GoldenBoxController::Show(Button* bubble, bool isShown) {
	bubble->node->SetActive(isShown);
	showWarning = showWarning || isShown;
}

void GoldenBoxController::CheckShowGoldenBox() {
	Show(bubbleGolden, GoldenBoxManager::IsFirstTime(GameplayManager::CurrentLevel, GameplayManager::CurrentRestaurant, GameplayManager::CurrentClass));
}

void GoldenBoxController::CheckShowWinStreak() {
	int percent = WinningStreakManager::GetNextCoinBonus();
	Show(bubbleWinningStreak, percent > 0);
	txtCoinBonus->SetText("+" + std::to_string(percent) + "%");
}

void GoldenBoxController::CheckShowIngredient() {
	auto ingredient = EventCL::EventManager::RandomScore();
	Show(bubbleIngredient, ingredient.has_value());
	AssetBundleLoader* loader = AssetBundleLoader::Instance();
	if (!ingredient || !loader) {
		return;
	}
	txtNumIngredient->SetText(ingredient->add_score);
	loader->LoadAtlasBundle("iconEvent", AssetBundleDefine::KEY_BUNDLE_UI, {this, [this, icon = ingredient->GetFlyIcon()](Atlas* atlas) {
		iconIngredient->SetSprite(atlas->Find(icon));
	}});
}

void GoldenBoxController::ShowBubbleInfor(Button* bubble, const std::string& key) {
	bool isSame = explained.Get() == bubble;
	HideBubbleInfor();
	if (isSame) {
		return;
	}
	explained = bubble;
	I18nExtension::SetTextI18n(txtInfor, key);
	bubbleInfor->SetPosition(bubble->node->GetPosition());
	bubbleInfor->SetActive(true);
	hide = Tween::DelayedCall(2, {this, &GoldenBoxController::HideBubbleInfor});
}

void GoldenBoxController::HideBubbleInfor() {
	hide.Kill();
	bubbleInfor->SetActive(false);
	explained = nullptr;
}
