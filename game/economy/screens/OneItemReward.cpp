#include "game/economy/screens/OneItemReward.h"

#include "engine/core/Node.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/DataManagerEvent.h"
#include "game/data/GameRewardItem.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/ResourceManager.h"
#include "game/economy/GameUtils.Rewards.h"
#include "game/economy/TopbarMap.h"
#include "game/economy/UITopbarManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/sound/AudioManager.h"

#include <utility>

REGISTER(OneItemReward)

// The top bar, when there is one, stays above the darkened screen, and what flies above the top bar.
void OneItemReward::PutAbovePopups() {
	objRotate->SetActive(false);
	if (auto* canvas = node->Get<Canvas>()) {
		canvas->SetSortingOrder(UITopbarManager::GetTopBarOrder() - 1);
		objMove->Get<Canvas>()->SetSortingOrder(PopupManager::popupOrderInLayer + 3);
	}
}

// --- any reward, to any place ---

void OneItemReward::SetupToFly(const GameRewardItem& rewardItem, Node* endPoint, float timeDuration, Action<> onShow, Action<> newOnHide, bool isAddReward,
	bool activeText, bool canTouchOutSide) {
	// First of all: whatever happens to the flight, the player has it.
	if (isAddReward) {
		GameUtils::SaveGameRewardItem(rewardItem, false);
		onArrived = &DataManagerEvent::RefreshCounters;
	}
	onHide = std::move(newOnHide);
	flight = UITopbarManager::Block();
	AudioManager::PlayMusicNormal(TypeAudio::Sound_Fly_Item);
	PutAbovePopups();
	onShow();

	ResourceManager::LoadSpriteFromCommonAtlas(GameUtils::GetGameRewardItemSpriteName2(rewardItem), {this, [this](Sprite* sprite) {
		iconReward->SetSprite(sprite);
	}});
	txtNumber->node->SetActive(activeText);
	txtNumber->SetText(rewardItem.GetQuantityText());
	btnBlur->node->SetActive(canTouchOutSide);
	btnBlur->onClick.Add(this, &OneItemReward::End);

	Vector3 end = endPoint ? endPoint->GetPosition() : objMove->GetPosition();
	Sequence::Create().Append(Tween::Scale(objMove, 1.2f, 0.1f)).Append(Tween::Scale(objMove, 0.9f, 0.2f)).Append(Tween::Scale(objMove, 1, 0.1f))
		.Wait(0.2f).Append(Tween::Move(objMove, end, timeDuration).SetEase(Ease::InOutQuart)).Append(Tween::Scale(objMove, 1.2f, 0.2f))
		.Call(this, &OneItemReward::Arrive).Append(Tween::Scale(objMove, 0, 1)).OnComplete(this, &OneItemReward::End);
	Shrink(0.6f, timeDuration);
}

// On its way, so that it fits where it lands: a counter may stand in a corner of the screen.
void OneItemReward::Shrink(float delay, float seconds) {
	constexpr float LANDED = 0.55f;
	Tween::Scale(iconReward->node, LANDED, seconds).SetEase(Ease::InQuad).SetDelay(delay);
	Tween::Scale(txtNumber->node, 0, seconds).SetEase(Ease::InQuad).SetDelay(delay);
}

void OneItemReward::Arrive() {
	objRotate->SetActive(true);
	std::exchange(onArrived, {})();
}

// The flight ends by itself or at a touch.
void OneItemReward::End() {
	if (node->IsDoomed()) {
		return;
	}
	Arrive();
	node->SetActive(false);
	node->Destroy();
	flight.reset();
	onHide();
}

// --- to the top bar ---

void OneItemReward::FlyToTopBar(Vector3 counter, float seconds, Action<> onThere, Action<> onOver) {
	PutAbovePopups();
	txtNumber->node->SetActive(false);
	Sequence::Create().Append(Tween::Move(objMove, counter, seconds).SetEase(Ease::Linear)).Append(Tween::Scale(objMove, 1.2f, 0.2f))
		.Call(this, [this, onThere] {
			objRotate->SetActive(true);
			onThere();
		})
		.Append(Tween::Scale(objMove, 0, 1)).OnComplete(std::move(onOver));
}

// Without a top bar it leaves the screen.
static Vector3 GetCounter(const Node* from, Vector3 (TopbarMap::*getPlace)() const) {
	constexpr float ABOVE_SCREEN = 640;
	const TopbarMap* bar = TopbarMap::Instance();
	return bar ? (bar->*getPlace)() : Vector3(from->GetPosition().x, ABOVE_SCREEN, 0);
}

void OneItemReward::FlyGameWin(Action<> onComplete) {
	FlyToTopBar(GetCounter(objMove, &TopbarMap::GetPosCoin), 0.8f, {}, {this, [this, onComplete] {
		node->SetActive(false);
		onComplete();
	}});
}

void OneItemReward::FlyAchievement(Action<> onFinish) {
	AudioManager::PlayMusicNormal(TypeAudio::Sound_Fly_Item);
	FlyToTopBar(GetCounter(objMove, &TopbarMap::GetPosGem), 0.6f, std::move(onFinish), {this, [this] { node->Destroy(); }});
}
