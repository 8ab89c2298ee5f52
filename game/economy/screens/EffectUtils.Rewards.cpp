#include "game/economy/EffectUtils.Rewards.h"

#include "game/data/DataManagerEvent.h"
#include "game/data/GameRewardItem.h"
#include "game/economy/EffectManager.Rewards.h"
#include "game/economy/screens/GameRewardAutoCollect.h"
#include "game/economy/screens/OneItemReward.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIUtils.h"

template <class T>
static T* MakeEffect(const std::string& path) {
	return UIUtils::SafeGetComponent<T>(PopupManager::LoadInResources(path));
}

void EffectUtils::CreatOneItemCollect(Node* creatPositon, Node* endPositon, const GameRewardItem& itemReward, float timeMove, Action<> onShow,
	Action<> onHide, bool isAddReward, bool activeText, bool canTouchOutSide) {
	if (auto* item = MakeEffect<OneItemReward>("Prefabs/UI/Common/OneItemReward")) {
		item->objMove->SetPosition(creatPositon->GetPosition());
		item->SetupToFly(itemReward, endPositon, timeMove, std::move(onShow), std::move(onHide), isAddReward, activeText, canTouchOutSide);
	}
}

void EffectUtils::FlyToTopBar(Node* from, const GameRewardItem& reward, Action<> onArrived) {
	Action<> arrive([type = reward.type, onArrived] {
		EffectManager::ScaleFlyEnd(type);
		DataManagerEvent::RefreshCounters();
		onArrived();
	});
	Node* counter = EffectManager::GetFlyEnd(reward.type);
	auto* item = counter ? MakeEffect<OneItemReward>("Prefabs/UI/Common/OneItemReward") : nullptr;
	if (!item) {
		arrive();
		return;
	}
	item->onArrived = arrive;
	item->objMove->SetPosition(from->GetPosition());
	item->SetupToFly(reward, counter, 0.6f, {}, {}, false, false, false); // without a number: the row that it leaves has one
}

void EffectUtils::CreatGameRewardAutoCollect(float timeMove, Action<> onShow, Action<> onHide) {
	if (auto* box = MakeEffect<GameRewardAutoCollect>("Prefabs/UI/Common/GameRewardAutoCollect")) {
		box->onShowCallBack = std::move(onShow);
		box->onHideCallBack = std::move(onHide);
		box->timeFly = timeMove;
		box->CallEffectFly();
	}
}
