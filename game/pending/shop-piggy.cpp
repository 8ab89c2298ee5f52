#include "engine/ui/Text.h"
#include "game/shop/GemPackManager.h"
#include "game/shop/screens/GemPackBtn.h"

REGISTER(GemPackBtn)

void GemPackBtn::OnClickGemPackBtn(Action<> onHide) {
	onHide();
}

void GemPackBtn::PlayAddEffect() {}

std::optional<PiggyBankData> GemPackManager::GetActivePiggyBankData() {
	return {};
}

void GemPackManager::ResetPiggyBankCurrentData() {}
int GemPackManager::GetGemPackAmount() { return 0; }
int GemPackManager::GetCountDownAmount() { return 0; }
void GemPackManager::AddGemPackAmount() {}
bool GemPackManager::IsUnlock() { return false; }
bool GemPackManager::CanShowGemPackBtn() { return false; }
bool GemPackManager::CanBuy() { return false; }
bool GemPackManager::IsFull() { return false; }
bool GemPackManager::HasGemPackTimer() { return false; }
void GemPackManager::SetGemPackTimer() {}
DateTime GemPackManager::GetGemPackTimer() { return {}; }
bool GemPackManager::IsCountDown() { return false; }
bool GemPackManager::NeedReset() { return false; }
void GemPackManager::Reset() {}
void GemPackManager::SetGemPackReactiveTimeIfHasLogic() {}
