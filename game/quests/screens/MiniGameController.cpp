#include "game/quests/screens/MiniGameController.h"

#include "engine/ui/Image.h"
#include "engine/values/Random.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/GameConfigManager.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/foundation/MonoExtensions.h"
#include "game/level/GameplayManager.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/quests/screens/ItemBallons.h"
#include "game/tutorials/TutorialActions.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

REGISTER(MiniGameController)

static const TutorialActions miniGameActions({
	{"click_ballCenter", TutorialTap::FOCUS, [] {
		TutorialMapManager::SetFinishTutorial(TutorialMapManager::currentTut.get());
		if (MiniGameController* game = MiniGameController::Instance.Get()) {
			game->FinishTutorialMini();
		}
	}},
});

// --- before it begins ---

void MiniGameController::OnStart() {
	Base::OnStart();
	Instance = this;
	ReadRow();
	SetTexts();
	ballCenter->Init(this);
	if (UISelectLevel* levels = UISelectLevel::Instance()) {
		levels->ScrollToLevel(levels->NumLevelShow);
	}
	bool isComingFromLevel = currentRest != 1 && APIItemMapSupport::lastLvPlay;
	if (isComingFromLevel) {
		imgBlue->SetAlpha(0);
		contenMinigame->SetActive(false);
		MonoExtensions::InvokeSafe(this, &MiniGameController::ShowContent, 3);
	} else {
		ShowContent();
	}
}

void MiniGameController::ReadRow() {
	currentRest = Gameplay::GameplayManager::CurrentRestaurant;
	nextRest = APIItemMapSupport::GetRestUnlockByIdRest(currentRest);
	auto table = GameConfigManager::Get<TableMiniGame>();
	for (int id : {1, currentRest}) {
		auto found = std::ranges::find(table->listItemMini, id, &ItemMiniGame::id_map);
		row = found == table->listItemMini.end() ? row : *found;
	}
	auto booster = std::ranges::find_if(row.ratioBoost, [](const RaitoBoostMinigGame& kind) { return kind.ratio > 0; });
	if (booster != row.ratioBoost.end()) {
		ItemBallons::rewardBoostType = booster->type;
	}
	ItemBallons::numBallCoinDone = ItemBallons::numBallGemDone = ItemBallons::numBallHeartDone = ItemBallons::numBallBoostDone = 0;
	timeMiniGame = int(row.time_play);
}

void MiniGameController::SetTexts() {
	std::map<std::string, std::string> name = {{"REST_NAME", APIItemMapSupport::GetNameRestI18(nextRest)}};
	I18nExtension::SetTextI18n(txtTileRest, "txt_grand_opening_minigame", name);
	I18nExtension::SetTextI18n(txtTips1, "txt_bubble1_minigame", name);
	I18nExtension::SetTextI18n(txtTips2, "txt_bubble2_minigame");
	I18nExtension::SetTextI18n(txtTips3, "txt_bubble3_minigame");
	txtTimeMini->SetText(std::to_string(timeMiniGame) + "s");
}

void MiniGameController::ShowContent() {
	imgBlue->SetAlpha(0.7f);
	OpenMiniGame();
}

void MiniGameController::OpenMiniGame() {
	imgIconMap->node->SetActive(false);
	imgIconGamePlay->node->SetActive(false);
	contenMinigame->SetActive(true);
	ballCenter->node->SetActive(true);
	bubbleMini->SetActive(true);
	if (TutorialMapManager::CheckHasTutorialByLevel(LocationTutorial::Map) && TutorialMapManager::currentTut->key_tut == "tapball_minigame") {
		TutorialMapManager::ActiveTutorial();
	}
	AudioManager::PauseMusicSingle(TypeAudio::Music_Map);
	AudioManager::PlayMusicNormal(TypeAudio::Music_Minigame);
	AudioManager::PlaySoundBtn();
}

// --- the story before it ---

void MiniGameController::ShowImgMap() {
	APIItemMapSupport::LoadBgGameplay(currentRest, imgIconGamePlay);
	APIItemMapSupport::LoadBgMap(currentRest, imgIconMap);
	imgIconMap->node->SetActive(true);
	imgIconGamePlay->node->SetActive(false);
	contenMinigame->SetActive(false);
	ObjTips1->SetActive(true);
	ObjTips2->SetActive(false);
	MonoExtensions::InvokeSafe(this, &MiniGameController::ShowImgGamePlay, 5);
}

void MiniGameController::ShowImgMapTip2() {
	ObjTips1->SetActive(false);
	ObjTips2->SetActive(true);
	AudioManager::PlaySoundBtn();
}

void MiniGameController::ShowImgGamePlay() {
	if (!ObjTips1->IsActive()) {
		return;
	}
	ObjTips1->SetActive(false);
	AudioManager::PlaySoundBtn();
	Tween::Scale(imgIconMap->node, 1.2f, 0.75f).OnComplete(this, [this] {
		imgIconMap->node->SetActive(false);
		imgIconGamePlay->node->SetActive(true);
	});
	MonoExtensions::InvokeSafe(this, &MiniGameController::ShowPanelMiniGame, 3);
}

void MiniGameController::ShowPanelMiniGame() {
	Tween::Scale(imgIconGamePlay->node, 1.2f, 0.75f).OnComplete(this, &MiniGameController::OpenMiniGame);
}

// --- the game ---

void MiniGameController::FinishTutorialMini() {
	ballCenter->OnTapItem();
}

void MiniGameController::StartCountDown() {
	bubbleMini->SetActive(false);
	MonoExtensions::InvokeRepeatingSafe(this, &MiniGameController::CountDown, 1, 1);
	MonoExtensions::InvokeRepeatingSafe(this, &MiniGameController::Spawn, 0, row.spwan_rate);
}

void MiniGameController::CountDown() {
	constexpr int HURRY = 5;
	if (timeMiniGame <= 0) {
		StopAllRoutines();
		FinishGame();
		return;
	}
	timeMiniGame--;
	txtTimeMini->SetText(std::to_string(timeMiniGame) + "s");
	if (timeMiniGame == 0) {
		I18nExtension::SetTextI18n(txtTimeMini, "txt_timeup_minigame");
		parentBallon->SetActive(false);
	} else if (timeMiniGame == HURRY) {
		txtTimeMini->SetColor(Color(0.94f, 0.36f, 0.29f, 1));
		txtTimeMini->SetOutlineColor(Color(1, 1, 1, 1));
		pulse = Tween::Scale(txtTimeMini->node, 1.3f, 0.25f).SetLoops(-1, TweenLoop::Yoyo);
	}
}

void MiniGameController::Spawn() {
	if (timeMiniGame <= 0 || isEndMiniGame) {
		return;
	}
	for (Node* start : spawn) {
		Tween::DelayedCall(Random::Range(0.1f, 1.5f), this, [this, place = start->GetLocalPosition()] { MakeBalloon(place); });
	}
}

void MiniGameController::MakeBalloon(Vector3 place) {
	if (timeMiniGame <= 0 || listBalloons.empty()) {
		return;
	}
	ItemBallons* original = listBalloons[numCount++ % listBalloons.size()];
	if (!original) {
		return;
	}
	auto* balloon = original->node->Clone(parentBallon)->Get<ItemBallons>();
	balloon->Init(this);
	balloon->node->SetLocalPosition({place.x + float(Random::Range(-80, 80)), place.y, 0});
	balloon->node->SetActive(true);
}

// --- the chest ---

GameRewards MiniGameController::CountRewards() const {
	auto count = [](int balloons, int each, int least, int most) { return balloons * each < least ? least : std::min(balloons * each, most); };
	GameRewards rewards = {{
		{.type = REWARD_TYPE::COIN, .quantity = count(ItemBallons::numBallCoinDone, row.rewardCoin, row.rewardCoinMin, row.rewardCoinMax), .resId = nextRest},
		{.type = REWARD_TYPE::GEM, .quantity = count(ItemBallons::numBallGemDone, row.rewardGem, row.rewardGemMin, row.rewardGemMax)},
		{.type = REWARD_TYPE::HEART, .quantity = count(ItemBallons::numBallHeartDone, row.rewardHeart, row.rewardHeartMin, row.rewardHeartMax), .resId = nextRest},
		{.type = ItemBallons::rewardBoostType, .quantity = count(ItemBallons::numBallBoostDone, 1, row.rewardBoostMin, row.rewardBoostMax), .resId = nextRest},
	}};
	return rewards;
}

void MiniGameController::FinishGame() {
	isEndMiniGame = true;
	pulse.Kill();
	animationWin->SetActive(true);
	contenMinigame->SetActive(false);
	APIItemMapSupport::SetKeyClaimGiftUnlockRest(currentRest);
	Vector3 place = node->GetPosition();
	GameRewardController* chest = UIUtils::CreateChest({.gameRewards = CountRewards(), .onClaimCb = {this, &MiniGameController::OnChestClaimed},
		.analyticDatas = {{"change_type", "MINI_GAME"}, {"location", "MAP"}}, .topbarRestId = nextRest}, ChestType::Special,
		Nim::Tools::RouteSetup::From(place, 0.5f));
	AudioManager::PlayMusicNormal(TypeAudio::Sound_Congrat2);
	AudioManager::StopMusicSingle(TypeAudio::Music_Minigame);
	chest->SetActiveTextResName(false);
}

void MiniGameController::OnChestClaimed() {
	Base::OnClickBtnClose();
	AudioManager::UnPauseSingleAudio(TypeAudio::Music_Map);
	if (UISelectLevel* levels = UISelectLevel::Instance()) {
		levels->GoToNextRestaurant({});
	}
}
