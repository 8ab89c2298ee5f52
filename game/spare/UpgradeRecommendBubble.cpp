#include "game/spare/UpgradeRecommendBubble.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/level/GameplayManager.h"
#include "game/ui/texts/I18nExtension.h"
#include "game/upgrades/UpgradeUtils.h"

REGISTER(UpgradeRecommendBubble)

void UpgradeRecommendBubble::Show(const UpgradeData& data, Sprite* spriteItem, const std::string& previousMulti) {
	currentUpgradeData = data;
	node->SetActive(true);
	imgItem->SetSprite(spriteItem);
	I18nExtension::SetTextI18n(txtName, UpgradeUtils::GetUpgradeNameKey(previousMulti, Gameplay::GameplayManager::CurrentRestaurant, data.id));
	node->SetLocalScale({0.6f, 0.5f, 0});
	Tween::Scale(node, 1, 0.5f).SetEase(Ease::OutBack);
}

void UpgradeRecommendBubble::AutoHide() {
	hideTween.Kill();
	hideTween = Tween::DelayedCall(2, {this, [this] { node->SetActive(false); }});
}
