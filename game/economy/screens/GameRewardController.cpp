#include "game/economy/screens/GameRewardController.h"

#include "engine/core/Node.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Text.h"
#include "game/data/DataManagerEvent.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/GameUtils.Rules.h"
#include "game/economy/EffectManager.Rewards.h"
#include "game/economy/HeartController.h"
#include "game/economy/TopbarMap.h"
#include "game/economy/UITopbarManager.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/economy/screens/ChestReward.h"
#include "game/economy/screens/GiftBoxReward.h"
#include "game/economy/screens/RewardItem.h"
#include "game/ui/effects/ChestAnimation.h"
#include "game/ui/effects/RouteController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIPopWindows.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>
#include <utility>

REGISTER(GameRewardController)

using Nim::Tools::ScaleSetup;

// --- what its makers choose ---

void GameRewardController::SetTexTitle(const std::string& key) {
	I18nExtension::SetTextI18n(txtTitle, key);
}

void GameRewardController::SetActiveTextResName(bool isShown) {
	if (txtResName) {
		txtResName->node->SetActive(isShown);
	}
}

void GameRewardController::ShowWelcomeBackUi() {
	welcomeBackRoot->SetActive(true);
	rectMainChar->SetAnchoredPosition({-1000, rectMainChar->GetAnchoredPosition().y});
	Tween::MoveAnchoredX(rectMainChar, -400, 0.8f);
}

void GameRewardController::ShowTopBar(int restId, bool updateCoinGem) {
	if (restId == -2) {
		restId = GameUtils::GetRewardRestaurant();
	}
	UITopbarManager::ShowTopBarOf(this, {.showGem = true, .showCoin = true, .showAllBoost = true, .blockClick = true, .resId = restId,
		.updateCoinGem = updateCoinGem});
}

// --- from its first jump to the claim button ---

void GameRewardController::OnStart() {
	btnClaim->onClick.Add(this, &GameRewardController::OnClaimDone);
}

void GameRewardController::OnStartEffect(const GameRewardSetup& setup, GiftBoxType type) {
	giftBoxType = type;
	Start(setup);
}

void GameRewardController::OnStartEffect(const GameRewardSetup& setup, ChestType type) {
	boxType = BoxType::Chest;
	chestType = type;
	Start(setup);
}

void GameRewardController::OnStartEffectIAP(const GameRewardSetup& setup, GiftBoxType type) {
	giftBoxType = type;
	Start(setup, false);
}

void GameRewardController::OnStartEffectNoneActive(const GameRewardSetup& setup, GiftBoxType type) {
	node->SetActive(true);
	OnStartEffect(setup, type);
}

void GameRewardController::Start(const GameRewardSetup& setup, bool hasStars) {
	gameReward = setup.gameRewards;
	onClaimCb = setup.onClaimCb;
	speedModifier = setup.speedModifier > 0 ? setup.speedModifier : speedModifier;
	SetTexTitle("UIGameReward/Title");
	for (const GameRewardItem& line : gameReward.config) {
		AddCells(line, hasStars);
	}
	setup.onInitCb();
	if (listRewardItems.empty()) {
		StartRoutine(EndEmpty());
		return;
	}
	ArrangeCells();
	OnResetLayer(setup.orderInLayer, setup.topLayerOrder);
	ShowBackground();
	OpenBoxShowReward();
}

// A box without a single cell closes unseen, but not at once: whoever asked for it hasn't got it yet, and may want to adapt it.
Routine GameRewardController::EndEmpty() {
	co_await NextFrame();
	co_await EndSoon(0);
}

void GameRewardController::OnResetLayer(int orderInLayer, bool topLayerOrder) {
	const char* layer = topLayerOrder ? PopupManager::UI_TOP_LAYER : PopupManager::UI_LAYER;
	PopupManager::popupOrderInLayer = std::max<int>(PopupManager::popupOrderInLayer, orderInLayer);
	canvasParent->SetSortingLayer(layer);
	canvasParent->SetSortingOrder(orderInLayer);
	auto putAbove = [layer](auto& part) {
		part->SetSortingLayer(layer);
		part->SetSortingOrder(PopupManager::IncreasePopupOrder(1));
	};
	putAbove(particleFx);
	putAbove(particleFx2);
	putAbove(canvasContent);
	for (Ref<Renderer>& particles : particleRender) {
		putAbove(particles);
	}
	if (boxType == BoxType::Chest) {
		chestReward->SetupCanvas(layer);
	}
}

void GameRewardController::ShowBackground() {
	UITopbarManager::HideTopbarMap();
	for (const auto& [picture, alpha] : {std::pair(objFade, fadeValue), std::pair(objBlur, objBlur->GetAlpha())}) {
		picture->node->SetActive(true);
		picture->SetAlpha(0);
		Tween::Fade(picture, alpha, fadeOnDuration).SetEase(Ease::Linear);
	}
}

void GameRewardController::OpenBoxShowReward() {
	OpenBox({this, &GameRewardController::ShowReward});
}

void GameRewardController::OpenBox(const Action<>& onShowReward, const Action<>& onComplete) {
	RouteController* routes = RouteController::Instance();
	Action<> showAndComplete([onShowReward, onComplete] {
		onShowReward();
		onComplete();
	});
	if (!routes) {
		showAndComplete();
		return;
	}
	AudioManager::PlaySound("Sound_Gift_Jump"); // the box itself makes the other sounds
	routes->routeGameRewardSetup.target = objGiftBoxTargetPosition->GetPosition();
	if (boxType == BoxType::Chest) {
		chestReward->StartOpenBox(routes->routesGameReward, showAndComplete, speedModifier, chestType); // an open chest is gone at once
	} else {
		giftBox->StartOpenBox(routes->routesGameReward, onShowReward, onComplete, speedModifier, giftBoxType);
	}
}

void GameRewardController::ShowReward() {
	breathing.Kill();
	particleOpen->SetActive(true);
	if (boxType == BoxType::Chest) {
		iconLuckyBox->node->SetActive(true);
		iconLuckyBox->SetSkin(chestType);
	}
	StartRoutine(SendRewards());
}

// Many rewards follow each other faster.
float GameRewardController::GetGap(size_t count) const {
	return std::min(delayFlyItemSpawn, 0.4f / count);
}

Routine GameRewardController::SendRewards() {
	for (size_t i = 0; i < listRewardItems.size(); i++) {
		SendFromBox(listRewardItems[i]);
		co_await Seconds(GetGap(listRewardItems.size()));
	}
	objTitleShowReward->SetActive(true);
}

// The place of a cell's picture, also while the cell is out of sight, with a scale of 0.
static Vector3 GetPicturePlace(const RewardItem* cell) {
	Vector3 place = cell->node->GetLocalPosition() + cell->imgIcon->node->GetLocalPosition();
	return Vector3(cell->node->GetParent()->ToWorld(place));
}

// A copy of the original that has the cell's picture and flies above everything.
RewardItem* GameRewardController::MakeFlyer(const Ref<RewardItem>& original, const RewardItem* cell, Vector3 place) {
	auto* flyer = original->node->Clone(node, place)->Get<RewardItem>();
	flyer->SetupLayer();
	flyer->node->Get<Canvas>()->SetSortingLayer(canvasContent->GetSortingLayer());
	flyer->item = cell->item;
	flyer->SetImage(cell->imgIcon->GetSprite());
	return flyer;
}

void GameRewardController::SendFromBox(RewardItem* cell) {
	RewardItem* flyer = MakeFlyer(flyItemReward2, cell, flyInitObject->GetPosition());
	flyer->node->SetLocalScale(0.5f);
	Tween::Scale(flyer->node, flyScaleItem * groupReward->node->GetLocalScale().x, flyScaleDuration).SetEase(Ease::OutBack);
	flyer->PlayFlyToItemReward({.origin = flyInitObject->GetPosition(), .target = GetPicturePlace(cell)},
		{this, [this, cell = Ref<RewardItem>(cell)] { OnRewardLanded(cell); }});
}

void GameRewardController::OnRewardLanded(RewardItem* cell) {
	cell->node->SetLocalScale(flyScaleItem);
	cell->SetActiveParticle(true);
	Tween::PunchScale(cell->node, {0.16f, 0.16f, 0}, 0.3f, 1);
	if (++landed == listRewardItems.size()) {
		btnClaim->node->SetActive(true);
		std::exchange(onShowClaimButton, {})();
	}
}

// --- from there to the end ---

static void FadeAway(Graphic* graphic, float seconds) {
	Tween::Fade(graphic, 0, seconds).SetEase(Ease::Linear);
}

void GameRewardController::OnClaimDone() {
	if (isClaim || landed < listRewardItems.size()) {
		return;
	}
	isClaim = true;
	AudioManager::PlaySoundBtn();
	btnClaim->node->SetActive(false);
	objTitleShowReward->Get<Animator>()->SetTrigger("Close");
	welcomeBackRoot->SetActive(false);
	FadeAway(objBlur, 0.2f);
	FadeAway(particleFx, 0.2f);
	FadeAway(particleFx2, 0.2f);
	for (const Ref<Renderer>& particles : particleRender) {
		FadeAway(particles, 0.2f);
	}
	if (boxType == BoxType::Chest) {
		Tween::Scale(iconLuckyBox->node, 0, 0.3f).SetEase(Ease::InBack);
	} else {
		giftBox->Close();
	}
	for (size_t i = 0; i < listRewardItems.size(); i++) {
		Tween::PunchPosition(listRewardItems[i]->node, {0, 28}, 0.4f, 1).SetDelay(i * 0.05f);
	}
	StartRoutine(Close());
}

Routine GameRewardController::Close() {
	if (playFlyAnimtion && TopbarMap::Instance()) {
		co_await Seconds(0.5);
		UITopbarManager::ShowTopBarMapRunAnimMove({this, &GameRewardController::PlayFlyAnimation});
		co_return;
	}
	DataManagerEvent::RefreshCounters();
	co_await Seconds(0.5);
	FadeAway(objFade, fadeOffDuration);
	Tween::Scale(groupReward->node, 0, 0.3f).SetEase(Ease::InBack);
	co_await EndSoon(1);
}

static bool HasCounter(const RewardItem* cell) {
	REWARD_TYPE type = cell->item.type;
	return type != REWARD_TYPE::RESTAURANT && type != REWARD_TYPE::DECORATE && type != REWARD_TYPE::UPGRADE_FULL_ITEM;
}

// The dark goes together with the rewards, but still keeps touches from the screen below.
void GameRewardController::PlayFlyAnimation() {
	headerObject->SetActive(false);
	FadeAway(objFade, fadeOffDuration);
	std::vector<Ref<RewardItem>> cells;
	std::ranges::copy_if(listRewardItems, std::back_inserter(cells), HasCounter);
	if (cells.empty()) {
		OnRewardArrived(0); // none flies
	} else {
		AudioManager::PlayMusicNormal(TypeAudio::Sound_Fly_Item);
		StartRoutine(SendToTopBar(std::move(cells)));
	}
}

Routine GameRewardController::SendToTopBar(std::vector<Ref<RewardItem>> cells) {
	for (size_t i = 0; i < cells.size(); i++) {
		RewardItem* cell = cells[i];
		Vector3 place = GetPicturePlace(cell);
		RewardItem* flyer = MakeFlyer(flyItemReward, cell, place);
		flyer->node->SetLocalScale(flyScaleItem * groupReward->node->GetLocalScale().x);
		Tween::Scale(cell->node, 0, 0.15f).SetEase(Ease::InBack);
		flyer->PlayFlyToTopBar({.origin = place, .target = EffectManager::GetFlyEndPos(cell->item.type), .scaleTarget = ScaleSetup{.value = 0.6f, .duration = 0.5f},
			.typeTarget = cell->item.type}, {this, [this, count = cells.size()] { OnRewardArrived(count); }});
		co_await Seconds(GetGap(cells.size()));
	}
}

void GameRewardController::OnRewardArrived(size_t count) {
	arrived++;
	if (count > 0 && arrived == 1) {
		AudioManager::PlayMusicNormal(TypeAudio::Collect_Coin);
	}
	if (arrived >= count) {
		DataManagerEvent::RefreshCounters();
		StartRoutine(EndSoon(0.6f));
	}
}

// A player who had no heart for the next level had the shop open above it. With unlimited hearts it isn't needed.
static void CloseHeartShop() {
	UIPopWindows* shop = PopupManager::GetActiveUIPopup(UIConstants::UIBuyHeart);
	if (shop && GameUtils::InSceneGamePlay() && HeartController::CheckHasTimeInfinity()) {
		shop->OnCloseClick();
	}
}

// The box goes before its end is told, since the next one may open at once. Dispose ends this routine, too: what follows still runs,
// but mustn't wait for anything.
Routine GameRewardController::EndSoon(float seconds) {
	co_await Seconds(seconds);
	Action<> onClaimed = onClaimCb;
	Dispose();
	onClaimed();
	CloseHeartShop();
}

void GameRewardController::Dispose() {
	EndCalls(); // the top bar may just arrive for the rewards, and the box lasts until the frame ends
	gameReward = {};
	UITopbarManager::GiveBack(this);
	UIUtils::RemoveGiftBox(this);
	node->SetActive(false); // which also ends the routines that were to show more
	node->Destroy();
}
