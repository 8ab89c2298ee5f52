#include "game/shop/CoinPackManager.h"
#include "game/shop/GemPackManager.h"
#include "game/shop/StarterPackManager.h"

void CoinPackManager::Reset(int) {}
void GemPackManager::ResetPiggyBankCurrentData() {}
void StarterPackManager::ResetStarterPack(int) {}
void StarterPackManager::IncreaseLevelFailCount(int) {}
