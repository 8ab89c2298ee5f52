#include "game/economy/screens/CoinAutoLoad.h"

#include "engine/ui/Image.h"
#include "game/data/ResourceManager.h"
#include "game/level/GameplayManager.h"

REGISTER(CoinAutoLoad)

void CoinAutoLoad::OnEnable() {
	ResourceManager::LoadIconCoin(Gameplay::GameplayManager::CurrentRestaurant, {this, [this](Sprite* coin) { icon->SetSprite(coin); }});
}
