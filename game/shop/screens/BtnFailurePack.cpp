#include "game/shop/screens/BtnFailurePack.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Texts.h"
#include "game/data/TableGlobal.h"
#include "game/shop/StarterPackManager.h"
#include "game/shop/TableFailurePack.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(BtnFailurePack)

void BtnFailurePack::OnStart() {
	node->Get<Button>()->onClick.Add(this, &BtnFailurePack::OnClickBtn);
}

void BtnFailurePack::CheckShowBtn() {
	int left = 0;
	bool isOn = GameConfigManager::Instance()->tableGlobal->starterpackFailAb == 1;
	node->SetActive(isOn && StarterPackManager::GetRunningFailPack(left));
	txtTime->SetText(GameUtils::GetTimeStringMapBtn(left));
}

void BtnFailurePack::OnClickBtn() {
	AudioManager::PlaySoundBtn();
	int left;
	if (auto model = StarterPackManager::GetRunningFailPack(left)) {
		StarterPackManager::ShowPackFailByModel(*model);
	}
}
