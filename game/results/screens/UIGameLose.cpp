#include "game/results/screens/UIGameLose.h"

#include "engine/storage/Preferences.h"
#include "engine/ui/LayoutGroup.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/DataManager.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/ResourceManager.h"
#include "game/economy/screens/HeartAnimation.h"
#include "game/economy/screens/UsingPrePlayBoost.h"
#include "game/foundation/EventManager.h"
#include "game/kitchen/RestaurantUpgradeManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/GoalKind.h"
#include "game/level/hud/UIManager.h"
#include "game/map/APIItemMapSupport.h"
#include "game/map/APILevelSupport.h"
#include "game/quests/GoldenBoxManager.h"
#include "game/quests/WinningStreakManager.h"
#include "game/quests/screens/WinningStreakDropDown.h"
#include "game/results/LevelResult.h"
#include "game/results/screens/GoalMarks.h"
#include "game/results/screens/LevelGoalController.h"
#include "game/seasons/EventManager.h"
#include "game/seasons/SpecialEventManager.h"
#include "game/services/AIHelpServiceManager.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/screens/MsgIndicatorController.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"
#include "game/upgrades/UIUtils.Upgrades.h"
#include "game/upgrades/screens/UpgradeController.h"
#include "game/upgrades/UpgradeUtils.h"

#include <algorithm>

using EventSP::SpecialEventManager;
using Gameplay::GameplayDataManager;
using Gameplay::GameplayDataRow;
using Gameplay::GameplayManager;

REGISTER(UIGameLose)

static constexpr int LOSSES_UNTIL_HELP = 5; // of the same stage

// --- appearing ---

void UIGameLose::OnEnable() {
	Instance = this;
	bool isReplay = APILevelSupport::IsLevelReplay();
	idRes = GameplayManager::CurrentRestaurant;
	level = isReplay ? APILevelSupport::levelReplay : GameplayManager::CurrentLevel;
	tier = isReplay ? 99 : GameplayManager::CurrentClass;

	boosters->SetActive(GameUtils::HasBoosterUnlocked());
	btnRetry->onClick.Add(this, &UIGameLose::OnClickButtonReplay);
	btnCancel->onClick.Add(this, &UIGameLose::OnClickCancel);
	btnUpgrade->onClick.Add(this, &UIGameLose::OnClickBtnUpgrade);
	btnInforBoost->onClick.Add(this, &UIGameLose::OnClickBtnInforBoost);

	const GameplayDataRow* row = GameplayDataManager::Instance()->GetCurrentGameplayDataRow();
	if (row) {
		ShowTitle(*row);
		ShowGoal(*row);
	}
	ReportLoss(row);
	TutorialMapManager::CheckInitTutorialCondition(false);
	character->SetActive(!GameUtils::IsScreenIpad());
	Base::OnEnable();
	AudioManager::PlayMusicNormal(TypeAudio::Game_Lose);
	AudioManager::ResetMusicGamePlay();
	btnUpgrade->node->SetActive(UpgradeController::IsUnlockUpgrade());
}

void UIGameLose::ShowTitle(const GameplayDataRow& row) {
	normalRoot->SetActive(row.hardLvl == 0);
	hardRoot->SetActive(row.hardLvl == 1);
	superHardRoot->SetActive(row.hardLvl == 2);
	std::map<std::string, std::string> values = {{"LEVEL", std::to_string(level)}};
	if (SpecialEventManager::IsPlaySpecialEvent() && !APILevelSupport::IsLevelReplay()) {
		I18nExtension::SetTextI18n(txtLevel, "GamePlay/level_special", values);
		return;
	}
	std::string key = row.hardLvl == 1 ? "GamePlay/game_lose_hard" : row.hardLvl == 2 ? "GamePlay/game_game_superhard" : "GamePlay/game_lose";
	if (APILevelSupport::IsLevelReplay()) {
		key += "_replay";
	} else {
		values["TIER"] = std::to_string(tier);
	}
	Text* title = row.hardLvl == 1 ? txtHardLevel : row.hardLvl == 2 ? txtSuperHardLevel : txtLevel;
	I18nExtension::SetTextI18n(title, key + "_format", values);
}

void UIGameLose::ShowGoal(const GameplayDataRow& row) {
	GoalMarks::ShowIcon(imgTypeLevel, GoalKind::Find(row.isFinish));
	iconDoneGoal->node->SetActive(false);
	const GoalMarks::Condition conditions[] = {
		{GameUtils::IsLevelNoBurnt(row.isFinish), PREVIOUS_GAMEPLAY_STATE::BURNT, iconBurn, iconDoneBurn},
		{GameUtils::IsLevelNoCustomerLeave(row.isFinish), PREVIOUS_GAMEPLAY_STATE::CUS_LEAVED, iconCusLeave, iconDoneCus},
		{GameUtils::IsLevelNoTrash(row.isFinish), PREVIOUS_GAMEPLAY_STATE::TRASHED, iconTrash, iconDoneTrash},
	};
	for (const auto& condition : conditions) {
		GoalMarks::ShowCondition(condition, iconDone, iconError);
	}
	int rows = UIUtils::ChildCountActive(gridLayoutGroup->node);
	gridLayoutGroup->node->SetActive(rows > 0);
	gridLayoutGroup->SetSpacing({rows <= 2 ? 120.0f : rows == 3 ? 80.0f : 40.0f, 0});

	int score = GoalKind::Find(row.isFinish).count();
	I18nExtension::SetTextI18n(txtGoal, score < row.winScore ? "GamePlay/goal_not_reach_target" : "GamePlay/goal_reach_target",
		{{"NUM1", std::to_string(score)}, {"NUM2", std::to_string(row.winScore)}, {"MISSING", std::to_string(std::max(0, row.winScore - score))}});
}

void UIGameLose::ReportLoss(const GameplayDataRow* row) {
	GameAnalyticManager::SetLastLevelLose(idRes, tier, level);
	Ref<GameplayManager> played = GameplayManager::Instance();
	int coins = GameplayManager::Coin;
	AnalyticDatas datas = {{"level", GameAnalyticManager::GetLevelFormat(idRes, tier, level)}};
	constexpr std::pair<const char*, BOOST_TYPE> boosters[] = {{"flash_fry", BOOST_TYPE::FLASH_FRY}, {"double_coin", BOOST_TYPE::MONEY_MAKER},
		{"teflon", BOOST_TYPE::TEFLON}, {"happy_hour", BOOST_TYPE::HAPPY_HOUR}, {"lollipop", BOOST_TYPE::LOLLIPOP}, {"groceries", BOOST_TYPE::GROCERIES},
		{"combo", BOOST_TYPE::COMBO}, {"happy_hand", BOOST_TYPE::HAPPY_HAND}};
	for (auto [name, type] : boosters) {
		datas[name] = GameAnalyticManager::GetBoostUsing(type);
	}
	datas["needmoretime_count"] = played->WarningPopupShowTimesIndex_NMT;
	datas["needmorecus_count"] = played->WarningPopupShowTimesIndex_NMC;
	datas["needmore_secondchance"] = played->WarningPopupShowTimesIndex_NSC;
	datas["coin_by_food"] = coins - GameplayManager::CoinByCombo - GameplayManager::CoinByTips;
	datas["coin_by_combo"] = GameplayManager::CoinByCombo;
	datas["coin_by_tip"] = GameplayManager::CoinByTips;
	datas["customers_served"] = GameplayManager::ServedCusNumber;
	datas["dishes_served"] = Gameplay::RestaurantUpgradeManager::Instance()->CountServedDishes();
	datas["point"] = row ? GoalKind::Find(row->isFinish).count() : 0;
	datas["target_type"] = row ? row->isFinish : 0;
	datas["target_value"] = row ? row->winScore : 0;
	datas["lose_by"] = std::string(NameOf(GameplayManager::PreviousGameplayState));
	datas["rest_coin"] = DataManager::Instance()->GetRestaurantCoins(idRes);
	datas["upgrade_made"] = GameUtils::UpgradeMadeCount(idRes);
	datas["upgrade_able"] = GameUtils::GetUpgradeableCount(idRes);
	datas["is_key_lvl"] = row && row->IsKey() ? "1" : "0";
	datas["total_key"] = APIItemMapSupport::GetKeyRequireToUnlockRest(idRes);
	datas["current_key"] = DataManager::Instance()->GetRestaurantKeys(idRes);
	datas["db_version"] = GameplayDataManager::Instance()->GetGamePlayDBVersion();
	datas["level_db"] = GameAnalyticManager::GetLevelDB();
	GameAnalyticManager::TrackEvent("LevelLose", datas);
	GameAnalyticManager::ResetSessionGameplay();
}

void UIGameLose::OnShow() {
	Base::OnShow();
	// Not before: the booster buttons start by forgetting what was recommended.
	if (const GameplayDataRow* row = GameplayDataManager::Instance()->GetCurrentGameplayDataRow()) {
		UsingPrePlayBoost::RecommendFirst(row->isFinish, {boostDoubCoin, boostNoBurn, boostTime});
	}
	if (node->IsActive()) {
		heartAnimation->PlayBroken();
		Tween::DelayedCall(1.5f, {this, [this] {
			if (node->IsActive()) {
				heartAnimation->PlayIdle();
			}
		}});
	}
	CreditCoins();
	Layout::Rebuild(btnRootRect);
	UIUtils::DelayCall(0.25f, {this, &UIGameLose::RemindOfUpgrades});
}

// Half of what the level brought, rounded up.
void UIGameLose::CreditCoins() {
	int kept = (GameplayManager::Coin + 1) / 2;
	UIUtils::OnPlayCountAnimation(0, kept, 1, txtCoinEarn);
	ResourceManager::LoadIconCoin(idRes, {this, [this](Sprite* coin) { imgCoinReward->SetSprite(coin); }});
	DataManager::Instance()->AddRestaurantCoins(idRes, kept, {{"change_type", "GAME_LOSE"}, {"location", "GAMEPLAY"}});
}

void UIGameLose::RemindOfUpgrades() {
	int stage = GameplayManager::CurrentClass;
	int number = GameplayManager::CurrentLevel;
	if (APILevelSupport::IsShowUpgradeMachineReminder(idRes, number, stage) && UpgradeUtils::CanMakeUpgradeOrHasDeliveringItem(idRes, UpgradeTab::Machine)) {
		if (TutorialMapManager::CheckHasTutorialUpgradeReminder()) {
			TutorialMapManager::ActiveTutorial();
			UIUtils::DelayCall(2, [] {
				if (TutorialMapManager::IsShowingTut("upgr_reminder")) { // else the player was quick, and another lesson may have begun
					TutorialMapManager::HideTut();
				}
			});
		}
	} else if (APILevelSupport::IsShowUpgradeIngredientReminder(idRes, number, stage) &&
		UpgradeUtils::CanMakeUpgradeOrHasDeliveringItem(idRes, UpgradeTab::Ingredient) &&
		TutorialMapManager::CheckHasTutByKeyTutAndNotFinish("upgr_reminder_ingr")) {
		TutorialMapManager::ActiveTutorial();
	}
}

void UIGameLose::OnStart() {
	Base::OnStart();
	UpdateUpgradeHint();
	EventManager::onUpgradeItem.Add(this, &UIGameLose::UpdateUpgradeHint);
	if (WinningStreakDropDown* streak = WinningStreakDropDown::Instance()) {
		streak->ShowEffectLose();
	}
	WinningStreakManager::ResetStreak();
	GoldenBoxManager::CheckSetKeyFirstTime();
	EventCL::EventManager::ResetCacheCollected();
	CountLosses();
	ShowTip();
	LevelResult::lvGameLose = level;
}

void UIGameLose::OnResize() {
	character->SetActive(!GameUtils::IsScreenIpad());
	ShowTip();
	UpdateUpgradeHint();
}

// Who loses the same stage again and again is offered help.
void UIGameLose::CountLosses() {
	btnHelp->onClick.Add(this, &UIGameLose::OnClickBtnHelp);
	std::string key = "KeyCountGameLoselv_" + std::to_string(idRes) + "_" + std::to_string(level) + "_" + std::to_string(tier);
	int losses = Preferences::GetInt(key) + 1;
	Preferences::SetInt(key, losses);
	if (losses >= LOSSES_UNTIL_HELP) {
		btnHelp->node->SetActive(true);
	}
}

bool UIGameLose::HasTip() const {
	return DataManager::Instance()->GetRestaurantLevels(idRes) < APIItemMapSupport::GetLevelShowByKey(idRes) &&
		level != APILevelSupport::GetLevelRecoment(idRes).NumLevel;
}

// Said by the character, where there is room for it.
void UIGameLose::ShowTip() {
	if (HasTip()) {
		bubbleNoteIpad->SetActive(GameUtils::IsScreenIpad());
		bubbleNoteMain->SetActive(!GameUtils::IsScreenIpad());
	}
}

void UIGameLose::UpdateUpgradeHint() {
	bool isShown = UpgradeController::IsUnlockUpgrade() && UpgradeUtils::CanMakeUpgrade(idRes, -1, true) && !HasTip();
	upgradeRedDotIpad->SetActive(isShown && GameUtils::IsScreenIpad());
	upgradeRedDotMain->SetActive(isShown && !GameUtils::IsScreenIpad());
	lightAnim->SetActive(isShown);
}

// --- buttons ---

void UIGameLose::OnClickButtonReplay() {
	const auto* row = GameplayDataManager::Instance()->GetCurrentGameplayDataRow();
	const auto* menu = GameplayDataManager::Instance()->GetCurrentMenuDataRow();
	if (!row || !menu) {
		OnClickCancel();
		return;
	}
	AudioManager::PlaySoundBtn();
	// Copies: the popup may be the last that needs the level's rows.
	auto fill = [row = *row, menu = *menu, number = GameplayManager::CurrentLevel, stage = GameplayManager::CurrentClass](UIPopWindows* popup) {
		if (auto* goal = dynamic_cast<LevelGoalController*>(popup)) {
			goal->SetData(row, number, stage, APILevelSupport::levelReplay, menu);
			goal->SetOpenByGameLose([] { GameplayManager::Instance()->UI()->OnLevelCompletedPressed_Cancel(); });
			goal->HideUpgradeAnim();
		}
	};
	Action<> afterwards = onHideCallBack;
	OnHide();
	PopupManager::OpenPopupWindows(UIConstants::UILevelGoal, {.onHideCallBack = afterwards, .onLoaded = fill});
}

void UIGameLose::OnClickCancel() {
	AudioManager::PlaySoundBtn();
	GameplayManager::Instance()->UI()->OnLevelCompletedPressed_Cancel();
	OnHide();
}

void UIGameLose::OnClickBtnUpgrade() {
	UIUtils::OpenUpgrade(GameplayManager::CurrentRestaurant);
	GameAnalyticManager::TrackEvent("BTN_UPGRADE_GAMELOSE");
}

void UIGameLose::OnClickBtnInforBoost() {
	PopupManager::OpenPopupWindows(UIConstants::UIInfoBoost);
	GameAnalyticManager::TrackEvent("SHOW_INFO_BOOST", {{"location", "GAME_LOSE"}});
}

void UIGameLose::OnClickBtnHelp() {
	AudioManager::PlaySoundBtn();
	AIHelpServiceManager::OpenSupport("27");
}

void UIGameLose::OnDestroy() {
	EventManager::onUpgradeItem.Remove(this, &UIGameLose::UpdateUpgradeHint);
	for (auto& bubble : list_msg) {
		if (bubble) {
			bubble->node->Destroy();
		}
	}
	list_msg.clear();
	Base::OnDestroy();
}
