#include "game/level/hud/ItemComboEffect.h"

#include "engine/core/Node.h"
#include "engine/motion/SkeletonView.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/level/ConfigsManager.h"
#include "game/ui/effects/SpineController.h"

#include <algorithm>

REGISTER(ItemComboEffect)

ItemComboEffect::ItemComboEffect() = default;
ItemComboEffect::~ItemComboEffect() = default;

void ItemComboEffect::OnCreate() {
	FindSpine();
}

void ItemComboEffect::FindSpine() {
	SkeletonView* view = objSpine ? objSpine->Get<SkeletonView>() : nullptr;
	mySpine = view ? std::make_unique<QuillBarrow::SpineController>(view, SPINE_TAG::NONE) : nullptr;
}

void ItemComboEffect::Open() {
	node->SetActive(true);
}

void ItemComboEffect::Close() {
	node->SetActive(false);
}

void ItemComboEffect::Init(Vector3 position, int newIndex) {
	index = newIndex;
	Open();
	FindSpine();
	Place(position);
	if (txtRewardNumber) {
		StartRoutine(ShowReward());
	}
	static constexpr const char* animations[] = {"3-combo", "4-combo", "5-combo"};
	if (mySpine && index >= 0 && index < 3) {
		mySpine->Play(animations[index], true);
	}
	// A newer one over the same customer takes the place of the older one.
	float x = node->GetLocalPosition().x;
	for (Node* other : node->GetParent()->GetChildren()) {
		if (other != node && other->IsActive() && other->Get<ItemComboEffect>() && other->GetLocalPosition().x == x) {
			other->SetActive(false);
		}
	}
}

void ItemComboEffect::Place(Vector3 order) {
	static constexpr float HEIGHT = 238; // above the customers' heads
	static constexpr float REWARD = 114; // how far the coins hang below the flame
	// Above a tall order there is little room below the level's display, and above the tallest ones none.
	static constexpr float TALL = 120;
	static constexpr float TALLEST = 228;
	float scale = order.y < TALL ? 1 : 0.7f;
	Vector3 place = {order.x, std::max(HEIGHT, order.y + REWARD * scale), order.z};
	if (order.y > TALLEST) { // beside it, towards the middle of the screen
		place = {order.x + (order.x < 0 ? 160 : -140), order.y - 30, order.z};
	}
	node->SetLocalScale(scale);
	node->SetPosition(place);
}

Routine ItemComboEffect::ShowReward() {
	auto* configs = Gameplay::ConfigsManager::Instance();
	int coins = configs->GetComboAddingCoin(index + configs->Main()._ServeTimesToCombo - 1);
	auto show = [this](bool isShown) {
		txtRewardNumber->node->SetActive(isShown);
		iconCoin->node->SetActive(isShown);
	};
	txtRewardNumber->SetText("+" + std::to_string(coins));
	show(false);
	co_await Seconds(0.7);
	show(true);
	co_await Seconds(0.8);
	show(false);
}
