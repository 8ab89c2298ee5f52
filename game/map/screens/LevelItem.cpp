#include "game/map/screens/LevelItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/APILevelSupport.h"
#include "game/data/DataManager.h"
#include "game/data/PlayedLevel.h"
#include "game/economy/HeartController.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/ui/effects/ChestAnimation.h"
#include "game/ui/effects/EffectUtils.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/screens/MsgIndicatorController.h"
#include "game/ui/screens/TipText.h"
#include "game/ui/sound/AudioManager.h"

#include <algorithm>

REGISTER(LevelItem)

void LevelItem::OnStart() {
	btnLevel->onClick.Add(this, &LevelItem::OnTapkButtonLevel);
	btnGiftBox->onClick.Add(this, &LevelItem::OnClickBtnGift);
	groupKeyRequire->Get<Button>()->onClick.Add(this, &LevelItem::ShowPopupInfor);
}

void LevelItem::InitData(int indexLevel) {
	level = indexLevel + 1;
	restaurant = PlayedLevel::CurrentRestaurant;
	tier = DataManager::Instance()->GetLevelStage(restaurant, level) + 1;
	maxTier = APIItemMapSupport::GetMaxStageRestaurant(restaurant);
	if (tier > 1) {
		lvMaxhaveStar = std::max(lvMaxhaveStar, level);
	}
	txtLevel->SetText(level);
	OnSetTypeLevel();
}

// --- looks ---

// A star tells of a won level, too, in progress whose count of levels lags behind.
int LevelItem::GetPassedLevels() const {
	return std::max(DataManager::Instance()->GetRestaurantLevels(restaurant), lvMaxhaveStar);
}

bool LevelItem::IsChosen(const UISelectLevel& list) const {
	if (list.LevelChoose != 0) {
		return list.LevelChoose == level;
	}
	int last = list.LevelGameLoseOrBackMap();
	return level == (last >= 0 ? last : APILevelSupport::GetLevelRecoment(restaurant).NumLevel);
}

void LevelItem::OnSetTypeLevel() {
	Ref<UISelectLevel> list = UISelectLevel::Instance();
	bool isOpen = level <= list->NumLevelShow;
	groupLevel->SetActive(level != list->NumLevelShow + 1);
	if (isOpen && IsChosen(*list)) {
		SetStatusLevelChoose();
	} else if (isOpen && level <= GetPassedLevels() + 1) {
		SetStatusLevelPass();
	} else {
		SetStatusLevelLock(isOpen);
	}
	ShowStars();
	ShowKey();
	CheckShowIconGiftBox();
}

void LevelItem::SetStatusLevelChoose() {
	btnLevel->SetSprite(sprNext);
	txtLevel->node->SetActive(true);
	flareEffectGo->SetActive(true);
	groupIconLock->SetActive(false);
}

void LevelItem::SetStatusLevelPass() {
	btnLevel->SetSprite(tier > maxTier ? sprWon : sprOpen);
	txtLevel->node->SetActive(true);
	flareEffectGo->SetActive(false);
	groupIconLock->SetActive(false);
}

// Behind the gate the levels have no numbers yet: a large lock takes their place.
void LevelItem::SetStatusLevelLock(bool hasNumber) {
	btnLevel->SetSprite(sprLocked);
	txtLevel->node->SetActive(hasNumber);
	flareEffectGo->SetActive(false);
	groupIconLock->SetActive(true);
	lockBelowNumber->SetActive(hasNumber);
	lockOfGate->SetActive(!hasNumber);
}

void LevelItem::ShowStars() {
	for (int i = 0; i < int(listStar.size()); i++) {
		listStar[i]->SetActive(i < tier - 1);
	}
}

// Marks the first stage that is left to win and gives a key.
void LevelItem::ShowKey() {
	bool isFound = groupIconLock->IsActive();
	for (int i = 0; i < int(listKey.size()); i++) {
		int stage = i + 1;
		bool isHere = !isFound && stage >= tier && stage <= maxTier && APIItemMapSupport::CheckLevelHasKey(restaurant, level, stage);
		listKey[i]->SetActive(isHere);
		isFound |= isHere;
	}
}

void LevelItem::RunAnimUnlockLevel(int indexLevel) {
	node->SetLocalScale(0);
	EffectUtils::ScaleSimpleDelayTime(node, indexLevel * 0.1f);
}

// --- taps ---

void LevelItem::OnTapkButtonLevel() {
	if (ExplainGate()) {
		return;
	}
	AudioManager::PlaySoundBtn();
	if (level <= GetPassedLevels() + 1) {
		NotePick();
	}
	OnClickButtonLevel();
}

// The player goes his own way: no other goal opens by itself. A level that the map doesn't advise stays marked once it is won, as long as
// it has a stage left.
void LevelItem::NotePick() const {
	APIItemMapSupport::ResetCacheAutoLevel();
	if (tier <= maxTier) {
		bool staysMarked = tier < maxTier && level != APILevelSupport::GetLevelRecoment(restaurant).NumLevel;
		UISelectLevel::levelPlaying = staysMarked ? level : 0;
		UISelectLevel::idResPlaying = restaurant;
	}
}

void LevelItem::OnClickButtonLevel() {
	Ref<UISelectLevel> list = UISelectLevel::Instance();
	if (level > list->NumLevelShow) {
		return;
	}
	if (level > GetPassedLevels() + 1) {
		list->SetChestType(chestType); // UILevelLock doesn't show it yet
		PopupManager::OpenPopupWindows(UIConstants::UILevelLock);
		return;
	}
	list->LevelChoose = level;
	list->SetNewBgLevel();
	if (tier > maxTier) {
		TipText::Create(btnLevel->node, TipDirection::Up, "no_job_available");
	} else {
		HeartController::PlayWithHeart({this, [this] { WorldMapUIController::Instance()->OnClickBtnLevel(restaurant, level, tier); }});
	}
	list->HideAnimHandBtnNextLv();
}

// --- nothing calls these yet ---

void LevelItem::HideLevelLock() {
	groupIconLock->SetActive(false);
}

void LevelItem::UpdateCurrentKeyRequire() {
	if (GetListOfGate()) {
		ShowKeys(DataManager::Instance()->GetRestaurantKeys(restaurant));
	}
}
