#include "game/shop/screens/PiggyBankDropDown.h"

#include "engine/motion/SkeletonView.h"
#include "engine/ui/Text.h"
#include "game/foundation/MonoExtensions.h"
#include "game/seasons/SpecialEventManager.h"
#include "game/shop/GemPackManager.h"
#include "game/ui/popups/UIUtils.h"

REGISTER(PiggyBankDropDown)

void PiggyBankDropDown::OnEnable() {
	bool isShown = GemPackManager::CanShowGemPackBtn() && !EventSP::SpecialEventManager::IsPlaySpecialEvent();
	spine->node->SetActive(false);
	if (isShown) {
		MonoExtensions::InvokeSafe(this, &PiggyBankDropDown::PlayAddEffect, 1);
	}
}

void PiggyBankDropDown::PlayAddEffect() {
	int amount = GemPackManager::GetGemPackAmount();
	int added = GemPackManager::GetGemPackAddAmount();
	spine->node->SetActive(true);
	txtGem->SetText(amount);
	if (!GemPackManager::IsFull()) {
		txtGem->SetText(amount - added);
		txtAddAmount->SetText("+" + std::to_string(added));
		MonoExtensions::InvokeSafe(this, &PiggyBankDropDown::ShowAdded, 1);
	}
}

void PiggyBankDropDown::ShowAdded() {
	int amount = GemPackManager::GetGemPackAmount();
	UIUtils::OnPlayCountAnimation(amount - GemPackManager::GetGemPackAddAmount(), amount, 0.5f, txtGem);
	gemEffect->SetActive(true);
	Tween::MoveLocalY(gemEffect, gemEffect->GetLocalPosition().y + 50, 1).OnComplete({gemEffect.Get(), [effect = gemEffect.Get()] { effect->SetActive(false); }});
}
