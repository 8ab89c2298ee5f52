#include "game/economy/screens/CoinAutoLoad.h"

#include "engine/motion/SkeletonData.h"
#include "engine/motion/SkeletonView.h"
#include "engine/ui/Image.h"
#include "game/data/ResourceManager.h"
#include "game/level/GameplayManager.h"

#include <algorithm>

REGISTER(CoinAutoLoad)

void CoinAutoLoad::OnEnable() {
	int restaurant = Gameplay::GameplayManager::CurrentRestaurant;
	if (auto* coins = node->Get<SkeletonView>()) {
		const std::string skin = std::to_string(restaurant);
		bool hasSkin = std::ranges::count(coins->GetSkeleton()->Data().skins, skin, &SkeletonSkin::name) > 0;
		coins->GetSkeleton()->SetSkin(hasSkin ? skin : "default");
		return;
	}
	ResourceManager::LoadIconCoin(restaurant, {this, [this](Sprite* coin) { icon->SetSprite(coin); }});
}
