#include "game/upgrades/screens/UpgradeItemController.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/SkeletonView.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUpgrade.h"
#include "game/data/ResourceManager.h"
#include "game/data/UpgradeCfg.h"
#include "game/ui/sound/AudioManager.h"
#include "game/upgrades/screens/UpgradeController.h"
#include "game/upgrades/screens/UpgradeEffectController.h"

REGISTER(UpgradeItemController)

void UpgradeItemController::Init(const UpgradeData* prev, const UpgradeData* current, const UpgradeData* next, int levels, UPGRADE_STATE newState,
	UpgradeController* screen) {
	prevData = prev;
	currentData = current;
	upgradeData = next;
	indexMaxUpgrade = levels;
	upgradeController = screen;
	state = newState;
	node->name = current->name; // by which scripts tap it
	ResourceManager::LoadIconCoin(screen->upgradeArgs.mapId, {this, [this](Sprite* coin) { costCoin.imgIcon->SetSprite(coin); }});
}

void UpgradeItemController::OnStart() {
	btnUpgrade->onClick.Add(this, &UpgradeItemController::OnClickBtnItem);
}

void UpgradeItemController::SetRecommend(bool active) {
	recommendItem = active;
	imgRecommend->SetActive(active && !isUnlocking);
}

void UpgradeItemController::OnSelectItem(bool playAnimation, bool playSound) {
	upgradeController->OnSelectItem(prevData, currentData, upgradeData, this);
	if (playAnimation) {
		OnPlaySelectAnimation();
	}
	if (playSound) {
		AudioManager::PlayMusicNormal(TypeAudio::Sound_Upgrade_Item_Click);
	}
}

// --- looks ---

void UpgradeItemController::UpdateUI(bool playAnimation) {
	OnUnlocked(); // its box may still be opening
	StopStarAnim();
	if (playAnimation && state == UPGRADE_STATE::AVAILABLE) {
		OnLockState();
		OnPlayUnlockAnimation();
		return;
	}
	switch (state) {
		case UPGRADE_STATE::LOCK: OnLockState(); break;
		case UPGRADE_STATE::FULL: OnFullState(); break;
		case UPGRADE_STATE::COUNT_DOWN: OnCountDownState(); break;
		case UPGRADE_STATE::AVAILABLE:
		case UPGRADE_STATE::NOT_CLAIM: OnAvailableState(); break;
	}
}

void UpgradeItemController::OnLockState() {
	imgItem->SetSprite(upgradeController->spriteBoxLock);
	imgItem->SetNativeSize();
	imgItem->node->SetAnchoredPosition(lockBoxRect);
	imgLock->SetActive(true);
	starRoot->SetActive(false);
	imgRecommend->SetActive(false);
	ShowBar(upgradeController->spriteBtnGreyout);
}

void UpgradeItemController::OnAvailableState() {
	ShowItem(*currentData, upgradeController->spriteBtnGreen);
	CostItem::ShowPrice(costCoin, costGem, upgradeData->costCoin, upgradeData->costGem);
	UpdateWallet();
}

void UpgradeItemController::UpdateWallet() {
	if (state == UPGRADE_STATE::AVAILABLE) {
		CostItem::MarkMissing(costCoin, costGem, upgradeController->LacksCoins(*upgradeData), upgradeController->LacksGems(*upgradeData));
	}
}

// Shows the level before, with which the kitchen still cooks.
void UpgradeItemController::OnCountDownState() {
	ShowItem(*prevData, upgradeController->spriteBtnGreen);
	CostItem::ShowPrice(costCoin, costGem, currentData->costCoin, currentData->costGem);
	OnPlayStarAnim();
}

void UpgradeItemController::OnFullState() {
	ShowItem(*currentData, upgradeController->spriteBtnFull);
	imgFull->SetActive(true);
}

void UpgradeItemController::ShowItem(const UpgradeData& data, Sprite* bar) {
	imgItem->SetSprite(upgradeController->GetSprite(data.image));
	imgItem->node->SetSize({data.iconWidth, data.iconHeight});
	imgItem->node->SetAnchoredPosition({data.iconPosX, data.iconPosY});
	imgLock->SetActive(false);
	imgRecommend->SetActive(recommendItem);
	starRoot->SetActive(true);
	InitStars();
	ShowBar(bar);
}

// Shows the price bar without a price.
void UpgradeItemController::ShowBar(Sprite* picture) {
	imgCostBar->SetSprite(picture);
	imgCostBar->node->SetSize({float(upgradeController->upgradeArgs.upgradeCfg->priceBarSize), imgCostBar->node->GetSize().y});
	imgFull->SetActive(false);
	costCoin.costGo->SetActive(false);
	costGem.costGo->SetActive(false);
}

// --- stars ---

void UpgradeItemController::InitStars() {
	int reached = state == UPGRADE_STATE::COUNT_DOWN ? currentData->level - 1 : currentData->level;
	for (int i = 0; i < int(imgStars.size()); i++) {
		imgStars[i]->node->SetActive(i < indexMaxUpgrade);
		imgStars[i]->SetColor(Color());
		imgStars[i]->SetSprite(i < reached ? upgradeController->spriteStarFull : upgradeController->spriteStarEmpty);
	}
}

// The star of the level that is on its way blinks.
void UpgradeItemController::OnPlayStarAnim() {
	size_t next = currentData->level - 1;
	if (next >= imgStars.size()) {
		return;
	}
	Image* star = imgStars[next];
	auto show = [this, star](const Ref<Sprite>& sprite) { return Action<>(this, [star, sprite] { star->SetSprite(sprite); }); };
	blink = Sequence::Create()
				.Append(Tween::Fade(star, 0.3f, 0.9f))
				.Call(show(upgradeController->spriteStarFull))
				.Append(Tween::Fade(star, 1, 0.9f))
				.Call(show(upgradeController->spriteStarEmpty))
				.SetLoops(-1);
}

void UpgradeItemController::StopStarAnim() {
	blink.Kill();
}

// --- motions ---

void UpgradeItemController::OnPlaySelectAnimation() {
	press.Kill(true);
	press = Sequence::Create()
				.Append(Tween::Scale(imgItem->node, 0.92f, 0.25f).SetEase(Ease::OutBack))
				.Append(Tween::Scale(imgItem->node, 1, 0.25f));
}

void UpgradeItemController::OnPlayUnlockAnimation() {
	isUnlocking = true;
	imgItem->node->SetActive(false); // the box that opens stands in its place
	animationUnlock->node->SetActive(true);
	if (!animationUnlock->node->IsActiveInTree()) {
		UpdateUI(false);
		return;
	}
	animationUnlock->GetState()->SetAnimation(0, "Open", false)->onComplete.Add(Action<TrackEntry&>(this, [this](TrackEntry&) { UpdateUI(false); }));
	AudioManager::PlayMusicNormal(TypeAudio::Sound_Upgrade_Unbox);
}

void UpgradeItemController::OnUnlocked() {
	if (!isUnlocking) {
		return;
	}
	isUnlocking = false;
	animationUnlock->node->SetActive(false);
	imgItem->node->SetActive(true);
	DataUpgrade& records = *upgradeController->dataRestaurant->dataUpgrade;
	ModelUpgradeData record = records.GetUpgradeData(currentData->id); // it may have been bought meanwhile
	record.eff = 1;
	records.SetData(record);
}

void UpgradeItemController::PlayFullAnim() {
	upgradeFullAnim->Init(upgradeController->orderInLayer + 1);
	upgradeFullAnim->node->SetActive(true);
	press.Kill(true);
	press = Sequence::Create()
				.Append(Tween::Scale(imgItem->node, 1.1f, 0.3f).SetEase(Ease::OutBack))
				.Append(Tween::Scale(imgItem->node, 1, 0.3f));
	Tween::DelayedCall(1.2f, this, &UpgradeItemController::HideFullAnim);
}

void UpgradeItemController::HideFullAnim() {
	upgradeFullAnim->node->SetActive(false);
}

// --- nothing calls these yet ---

void UpgradeItemController::SetNativeSize() {
	imgItem->SetNativeSize();
}

void UpgradeItemController::ReadLayout(UpgradeData& data) const {
	Vector2 size = imgItem->node->GetSize();
	Vector2 place = imgItem->node->GetAnchoredPosition();
	data.tab = currentData->tab;
	data.row = row;
	data.col = node->GetSiblingIndex();
	data.iconWidth = std::nearbyint(size.x);
	data.iconHeight = std::nearbyint(size.y);
	data.iconPosX = state == UPGRADE_STATE::LOCK ? 0 : place.x; // its box stands elsewhere
	data.iconPosY = place.y;
}
