#include "game/shop/screens/BtnFailurePack.h"

#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/shop/StarterPackManager.h"
#include "game/shop/TableFailurePack.h"

REGISTER(BtnFailurePack)

void BtnFailurePack::Refresh() {
	int left = 0;
	bool isOn = GameConfigManager::GetGlobal().starterpackFailAb == 1;
	Show(isOn && StarterPackManager::GetRunningFailPack(left) ? left : 0);
}

void BtnFailurePack::OnClickButton() {
	int left;
	if (auto model = StarterPackManager::GetRunningFailPack(left)) {
		StarterPackManager::ShowPackFailByModel(*model);
	}
}
