#include "game/map/screens/UIUnlockNewRest.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManagerEvent.h"
#include "game/data/DownloadUtils.h"
#include "game/economy/EffectManager.Rewards.h"
#include "game/economy/GameUtils.Rewards.h"
#include "game/economy/UITopbarManager.h"
#include "game/economy/screens/RewardItem.h"
#include "game/foundation/MonoExtensions.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(UIUnlockNewRest)

void UIUnlockNewRest::OnStart() {
	Base::OnStart();
	btnOk->onClick.Add(this, &UIUnlockNewRest::OnClickBtnOk);
}

void UIUnlockNewRest::OnShow() {
	Base::OnShow();
	UITopbarManager::ShowTopBarCustom({.showGem = true, .showCoin = true, .showAllBoost = true, .blockClick = true});
}

void UIUnlockNewRest::Init(int restId, const GameRewards& rewards, Action<> okCallBack) {
	this->restId = restId;
	this->okCallBack = std::move(okCallBack);
	currentReward = rewards;
	I18nExtension::SetTextI18n(txtContent, "unlock_rest_popup_content", {{"REST_NAME", APIItemMapSupport::GetNameRestI18(restId)}});
	for (size_t i = 0; i < rewards.config.size(); i++) {
		AddCell(rewards.config[i], 0.5f * float(i));
	}
	imgRest->node->SetActive(false);
	const ItemMapConfigure* row = APIItemMapSupport::FindItemMapConfigure(restId);
	if (row && !row->link_down_icon_unlock.empty()) {
		DownloadUtils(this).LoadRestaurantResouces(row->link_down_icon_unlock, {this, [this](Sprite* sprite) {
			imgRest->SetSprite(sprite);
			imgRest->node->SetActive(true);
		}});
	}
}

// The cell pops in after the delay.
void UIUnlockNewRest::AddCell(const GameRewardItem& item, float delay) {
	Node* cell = itemInitPrefab->node->Clone(rewardRoot);
	UIUtils::Reset(cell);
	cell->SetActive(true);
	auto* reward = cell->Get<RewardItem>();
	reward->Init(item, false);
	cell->SetLocalScale(0);
	listRewardItem.push_back(reward);
	Sequence::Create()
		.Append(Tween::Scale(cell, 1.15f, 0.35f))
		.Append(Tween::Scale(cell, 1, 0.2f))
		.SetDelay(delay);
}

void UIUnlockNewRest::OnClickBtnOk() {
	if (isClaimed) {
		return;
	}
	isClaimed = true;
	okCallBack();
	GameUtils::SaveListGameRewardItem(currentReward.config, false, {{"change_type", "REWARD_UNLOCK_NEW_REST"}, {"detail", std::to_string(restId)}});
	AudioManager::PlayMusicNormal(TypeAudio::Sound_Fly_Item);
	StartRoutine(FlyRewards());
}

Routine UIUnlockNewRest::FlyRewards() {
	for (size_t i = 0; i < listRewardItem.size(); i++) {
		bool isLast = i + 1 == listRewardItem.size();
		Fly(listRewardItem[i], isLast ? Action<>(this, &UIUnlockNewRest::OnAllArrived) : Action<>());
		co_await NextFrame();
	}
	if (listRewardItem.empty()) {
		OnAllArrived();
	}
}

void UIUnlockNewRest::Fly(RewardItem* cell, Action<> onArrived) {
	Vector3 from = cell->imgIcon->node->GetPosition();
	Vector3 to = EffectManager::GetFlyEndPos(cell->item.type);
	auto* flyer = flyItemReward->node->Clone(node, from)->Get<RewardItem>();
	flyer->SetupLayer();
	flyer->item = cell->item;
	flyer->SetImage(cell->imgIcon->GetSprite());
	flyer->PlayFlyToTopBar({.origin = {from.x, from.y}, .target = {to.x, to.y}, .scaleOrigin = Nim::Tools::ScaleSetup{}, .typeTarget = cell->item.type}, onArrived);
}

void UIUnlockNewRest::OnAllArrived() {
	DataManagerEvent::RefreshCounters();
	MonoExtensions::InvokeSafe(this, &UIUnlockNewRest::OnClickBtnClose, 1);
}
