// What stands between two levels while there is no map and no result screen of its own: a card with the next level, and
// boxes that say how a level ended, hold it, or offer to go on.

#include "engine/core/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/DataManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/hud/UIManager.h"
#include "game/map/APIItemMapSupport.h"
#include "game/results/WarningPopupBaseController.h"
#include "game/start/screens/LoadingController.h"
#include "game/ui/AudioConstant.h"
#include "game/ui/AudioManager.h"
#include "game/ui/I18nExtension.h"
#include "game/ui/PopupManager.h"

using Gameplay::GameplayManager;

namespace {
	struct NextLevel {
		int level = 1;
		int stage = 1;
	};

	// The first one that wasn't won yet; once all were, the first that has a stage left.
	NextLevel FindNextLevel(int restaurant) {
		NextLevel next{1, APIItemMapSupport::GetMaxStageRestaurant(restaurant) + 1};
		for (int level = 1; level <= APIItemMapSupport::GetMaxLevelRestaurant(restaurant); level++) {
			int stage = DataManager::Instance()->GetLevelStage(restaurant, level) + 1;
			if (stage < next.stage) {
				next = {level, stage};
			}
		}
		next.stage = std::min(next.stage, std::max(1, APIItemMapSupport::GetMaxStageRestaurant(restaurant)));
		return next;
	}

	// "Earn 120 coins"
	std::string GetGoalText(const Gameplay::GameplayDataRow& row) {
		const std::pair<MODE_GAMEPLAY, const char*> goals[] = {{MODE_GAMEPLAY::COIN, "Next/goal_coins"}, {MODE_GAMEPLAY::SERVED_FOOD, "Next/goal_dishes"},
			{MODE_GAMEPLAY::LIKE, "Next/goal_likes"}};
		const char* term = "Next/goal_guests";
		for (auto [mode, name] : goals) {
			if (row.IsMode(mode)) {
				term = name;
				break;
			}
		}
		return I18nExtension::GetTextI18n(term, {{"NUM", std::to_string(row.winScore)}});
	}
}

// The card with the next level.
class NextLevelCard : public Component {
	Ref<Text> txtTitle;
	Ref<Text> txtGoal;
	Ref<Button> btnPlay;
	COMPONENT(NextLevelCard, Component, txtTitle, txtGoal, btnPlay)

protected:
	void OnStart() override {
		int restaurant = APIItemMapSupport::GetFirstRestTaurant();
		next = FindNextLevel(restaurant);
		I18nExtension::SetTextI18n(txtTitle, "Next/level", {{"LEVEL", std::to_string(next.level)}});
		const auto* row = Gameplay::GameplayDataManager::Instance()->GetGameplayData(restaurant, next.level, next.stage);
		txtGoal->SetText(row ? GetGoalText(*row) : "");
		btnPlay->onClick.Add(this, &NextLevelCard::Play);
		AudioConstant::SetLocation(LocationAudio::Map);
		AudioManager::PlayMusicMap();
	}

private:
	void Play() {
		btnPlay->SetInteractable(false);
		AudioManager::StopAllMusic();
		AudioConstant::SetLocation(LocationAudio::GamePlay);
		PopupManager::CreatLoadingGamePlay([next = next] {
			LoadRestaurantManager::Instance()->LoadGameplay(APIItemMapSupport::GetFirstRestTaurant(), next.level, next.stage, {},
				[] { LoadingController::Instance()->AllowActiveScene(); });
		});
	}

	NextLevel next;
};
REGISTER(NextLevelCard)

// How the level ended.
class LevelResultBox : public UIPopWindows {
	bool isWin = true;
	Ref<Text> txtTitle;
	Ref<Text> txtCoins;
	Ref<Text> txtLikes;
	Ref<Text> txtGuests;
	Ref<Button> btnNext;
	Ref<Button> btnLeave;
	COMPONENT(LevelResultBox, UIPopWindows, isWin, txtTitle, txtCoins, txtLikes, txtGuests, btnNext, btnLeave)

public:
	void OnClickBtnOutSide() override {}

protected:
	void UpdateUI() override {
		txtCoins->SetText(std::to_string(GameplayManager::Coin));
		txtLikes->SetText(std::to_string(GameplayManager::LikeNumber));
		txtGuests->SetText(std::to_string(GameplayManager::ServedCusNumber));
		btnNext->onClick.Add(this, &LevelResultBox::GoOn);
		if (btnLeave) {
			btnLeave->onClick.Add(this, &LevelResultBox::Leave);
		}
	}

	void OnStart() override {
		Base::OnStart();
		AudioManager::PlayMusicNormal(isWin ? TypeAudio::Game_Win : TypeAudio::Game_Lose);
		int kept = isWin ? GameplayManager::Coin : (GameplayManager::Coin + 1) / 2;
		DataManager::Instance()->AddRestaurantCoins(GameplayManager::CurrentRestaurant, kept);
	}

private:
	void GoOn() {
		OnHide();
		if (isWin) {
			GameplayManager::Instance()->OnLevelCompletedButtonPressed_Great();
		} else {
			GameplayManager::Instance()->OnLevelCompletedButtonPressed_Retry();
		}
	}

	void Leave() {
		OnHide();
		GameplayManager::Instance()->OnLevelCompletedButtonPressed_Cancel();
	}
};
REGISTER(LevelResultBox)

// The level stands still until the player goes on or leaves.
class LevelPauseBox : public GameplayPopupBaseController {
	Ref<Button> btnResume;
	Ref<Button> btnLeave;
	Ref<Button> btnSound;
	Ref<Button> btnMusic;
	Ref<Image> imgSound;
	Ref<Image> imgMusic;
	Ref<Sprite> sprSoundOn;
	Ref<Sprite> sprSoundOff;
	Ref<Sprite> sprMusicOn;
	Ref<Sprite> sprMusicOff;
	COMPONENT(LevelPauseBox, GameplayPopupBaseController, btnResume, btnLeave, btnSound, btnMusic, imgSound, imgMusic, sprSoundOn, sprSoundOff,
		sprMusicOn, sprMusicOff)

public:
	void OnClickBtnClose() override { Resume(); }
	void OnClickBtnOutSide() override { Resume(); }
	void OnCloseImmediately(Action<> onHideDone) override {
		Close([onHideDone] {
			GameplayManager::Instance()->OnPausePopupButtonPressed_Resume(false, false, false, false, false);
			onHideDone();
		});
	}

protected:
	void UpdateUI() override {
		Base::UpdateUI();
		btnResume->onClick.Add(this, &LevelPauseBox::Resume);
		btnLeave->onClick.Add(this, &LevelPauseBox::Leave);
		btnSound->onClick.Add(this, [this] {
			AudioConstant::SetVolumeSound(AudioConstant::GetVolumeSound() > 0 ? 0 : AudioConstant::sound_default);
			ShowVolumes();
		});
		btnMusic->onClick.Add(this, [this] {
			AudioConstant::SetVolumeMusic(AudioConstant::GetVolumeMusic() > 0 ? 0 : AudioConstant::music_default);
			ShowVolumes();
		});
		ShowVolumes();
	}

private:
	void ShowVolumes() {
		imgSound->SetSprite(AudioConstant::GetVolumeSound() > 0 ? sprSoundOn : sprSoundOff);
		imgMusic->SetSprite(AudioConstant::GetVolumeMusic() > 0 ? sprMusicOn : sprMusicOff);
	}

	void Resume() {
		AudioManager::PlaySoundBtn();
		Close([] { GameplayManager::Instance()->OnPausePopupButtonPressed_Resume(false, false, false, false, false); });
	}

	void Leave() {
		AudioManager::PlaySoundBtn();
		Close([] { GameplayManager::Instance()->OnLostHeartPopupButtonPressed_OK(); });
	}
};
REGISTER(LevelPauseBox)

// More time, more guests or a second chance, for gems.
class LevelOfferBox : public WarningPopupBaseController {
	Ref<Text> txtMessage;
	Ref<Text> txtPrice;
	Ref<Button> btnDeal;
	Ref<Button> btnGiveUp;
	COMPONENT(LevelOfferBox, WarningPopupBaseController, txtMessage, txtPrice, btnDeal, btnGiveUp)

public:
	void OnClickBtnClose() override { GiveUp(); }
	void OnClickBtnOutSide() override {}

protected:
	void UpdateUI() override {
		Base::UpdateUI();
		GameplayManager* level = GameplayManager::Instance();
		auto* configs = Gameplay::ConfigsManager::Instance();
		MODE_GAMEPLAY mode = level->CurrentWarningPopupType;
		int price = mode == MODE_GAMEPLAY::TIME ? configs->GemsToContinueWhenNMT(level->WarningPopupUseGemsIndex_NMT)
			: mode == MODE_GAMEPLAY::RUSH_HOUR ? configs->GemsToContinueWhenNMC(level->WarningPopupUseGemsIndex_NMC)
			: configs->GemsToContinue(level->WarningPopupUseGemsIndex_NSC);
		const char* term = mode == MODE_GAMEPLAY::TIME ? "Next/offer_time" : mode == MODE_GAMEPLAY::RUSH_HOUR ? "Next/offer_guests" : "Next/offer_chance";
		int amount = mode == MODE_GAMEPLAY::TIME ? configs->GetOfferSecondsWhenOutOfTime() : configs->GetOfferCusWhenRushHour();
		txtMessage->SetText(I18nExtension::GetTextI18n(term, {{"NUM", std::to_string(amount)}}));
		txtPrice->SetText(std::to_string(price));
		btnDeal->onClick.Add(this, &LevelOfferBox::Accept);
		btnGiveUp->onClick.Add(this, &LevelOfferBox::GiveUp);
	}

private:
	void Accept() {
		int gemNeed = 0;
		bool useBoostAvailable = false;
		Action<> goOn;
		if (!GameplayManager::Instance()->OnWarningPopupButtonPressed_Deal(gemNeed, useBoostAvailable, goOn, false)) {
			txtMessage->SetText(I18nExtension::GetTextI18n("not_enough_gem_msg"));
			return;
		}
		Gameplay::UIManager* display = GameplayManager::Instance()->UI();
		display->ActiveCloseBanner(false, "");
		display->ActiveCloseDropDown(false);
		display->ResetShowCloseBubble();
		Close(goOn);
	}

	void GiveUp() {
		Close([] { GameplayManager::Instance()->OnWarningPopupButtonPressed_Close(true); });
	}
};
REGISTER(LevelOfferBox)
