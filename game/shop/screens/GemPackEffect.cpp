#include "game/shop/screens/GemPackEffect.h"

#include "engine/core/Node.h"
#include "engine/ui/Text.h"
#include "game/economy/screens/FlyController.h"
#include "game/shop/GemPackManager.h"
#include "game/ui/popups/UIUtils.h"

#include <algorithm>

REGISTER(GemPackEffect)

// What was in the bank before.
static int GetAmountBefore() {
	return std::max(GemPackManager::GetGemPackAmount() - GemPackManager::GetGemPackAddAmount(), 0);
}

void GemPackEffect::OnStart() {
	txtGemAddAmount->SetText("+" + std::to_string(GemPackManager::GetGemPackAddAmount()));
}

void GemPackEffect::ShowParts(bool isFull) {
	gemPackBar->SetActive(true);
	effectRoot->SetActive(!isFull);
	gemAddAmountBar->SetActive(!isFull);
	txtPiggyBankFull->SetActive(isFull);
}

void GemPackEffect::OnPlay(Action<> callBack) {
	ShowParts(false);
	txtGemPackAmount->SetText(GetAmountBefore());
	pathValue.clear();
	for (const Ref<Node>& point : pathObject) {
		pathValue.push_back(Vector2(point->GetPosition()));
	}
	pathValue.push_back(Vector2(destinationObj->GetPosition()));
	_callBack = std::move(callBack);
	count_gem = 0;
	sending.Stop();
	sending = StartRoutine(SendGems());
}

Routine GemPackEffect::SendGems() {
	while (count_gem < listIcons.size()) {
		co_await RealSeconds(0.1f);
		CallFlyItem();
	}
}

void GemPackEffect::CallFlyItem() {
	if (count_gem >= listIcons.size()) {
		return;
	}
	Node* gem = listIcons[count_gem++];
	gem->SetPosition(effectRoot->GetPosition());
	gem->SetActive(true);
	FlyController::PlayAnimation(gem, pathValue);
	if (count_gem == listIcons.size()) {
		UIUtils::OnPlayCountAnimation(GetAmountBefore(), GemPackManager::GetGemPackAmount(), 1, txtGemPackAmount, "", {this, &GemPackEffect::End});
	}
}

void GemPackEffect::End() {
	std::exchange(_callBack, {})();
	for (const Ref<Node>& gem : listIcons) {
		gem->SetActive(false);
	}
	gemAddAmountBar->SetActive(false);
}

void GemPackEffect::ShowFullMsg() {
	ShowParts(true);
	txtGemPackAmount->SetText(GemPackManager::GetGemPackAmount());
}
