#include "game/quests/screens/DailyBonusItem.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/economy/EffectManager.Rewards.h"
#include "game/economy/screens/RewardItem.h"
#include "game/ui/effects/Route.h"
#include "game/ui/effects/RouteController.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

REGISTER(DailyBonusItem)

void DailyBonusItem::UpdateUI(int day, const std::vector<GameRewardItem>& rewards, bool isToday, bool isDone) {
	imgBg->SetSprite(isToday ? sprToday : isDone ? sprDone : sprNormal);
	bool isStrong = isToday || isDone;
	txtDays->node->SetActive(!isStrong);
	txtDaysToday->node->SetActive(isStrong);
	for (Text* label : {txtDays.Get(), txtDaysToday.Get()}) {
		I18nExtension::SetTextI18n(label, day > 5 ? "DailyBonus/Day6" : "DailyBonus/Day", {{"DAY", std::to_string(day)}});
	}
	for (size_t i = 0; i < rewardSlots.size(); i++) {
		rewardSlots[i]->node->SetActive(i < rewards.size());
		if (i < rewards.size()) {
			rewardSlots[i]->Init(rewards[i], false);
			rewardSlots[i]->txtRewards->node->SetActive(!isDone);
		}
	}
	objReward->node->SetLocalScale(rewards.size() > 1 ? scaleOfSeveral : 1);
	objReward->SetAlpha(isDone ? 0.5f : 1);
	imgTick->SetActive(isDone);
}

void DailyBonusItem::PlayFlyAnim(const std::vector<GameRewardItem>& rewards, int place, Action<> onFinish) {
	for (RewardItem* slot : rewardSlots) {
		slot->txtRewards->node->SetActive(false); // the stamp lies over it
	}
	imgTick->SetActive(true);
	imgTick->SetLocalScale(1.8f);
	Tween::Scale(imgTick, 1, 0.3f).SetEase(Ease::OutBack);
	fxClaim->SetActive(true);
	size_t count = std::min(rewards.size(), rewardSlots.size());
	if (count == 0) {
		onFinish();
	}
	RouteController* routes = RouteController::Instance();
	for (size_t i = 0; i < count; i++) {
		Vector3 from = rewardSlots[i]->imgIcon->node->GetPosition();
		auto* flyer = flyItemReward->node->Clone(node, from)->Get<RewardItem>();
		flyer->node->SetActive(true);
		flyer->SetupLayer();
		flyer->Init(rewards[i], false);
		Tween::Scale(flyer->node, 1.4f, 0.2f).SetEase(Ease::OutBack); // until it flies
		Vector3 to = EffectManager::GetFlyEndPos(rewards[i].type);
		Nim::Tools::RouteSetup way{.origin = {from.x, from.y}, .target = {to.x, to.y},
			.scaleTarget = Nim::Tools::ScaleSetup{.value = 0.45f, .duration = 0.6f, .easeType = Ease::OutBack}, .typeTarget = rewards[i].type};
		Nim::Tools::Route* route = routes ? routes->CreateRouteTopBarForDailyBonus(place) : nullptr;
		flyer->PlayFlyToTopBar(route ? std::vector<Ref<Nim::Tools::Route>>{route} : std::vector<Ref<Nim::Tools::Route>>(), way,
			i + 1 == count ? onFinish : Action<>());
	}
}
