#pragma once

// The template paths of popups that several files open. Where only one does, the path stands there.
namespace UIConstants {
	inline constexpr const char* UIPauseGame = "Prefabs/UI/GamePlay/UIPauseGame";
	inline constexpr const char* UILoseHeart = "Prefabs/UI/GamePlay/UILoseHeart";
	inline constexpr const char* UINeedMoreCustomer = "Prefabs/UI/GamePlay/UINeedMoreCustomer";
	inline constexpr const char* UINeedSecondChance = "Prefabs/UI/GamePlay/UINeedSecondChance";
	inline constexpr const char* UINeedMoreTime = "Prefabs/UI/GamePlay/UINeedMoreTime";
	inline constexpr const char* UIDontGiveUp = "Prefabs/UI/GamePlay/UIDontGiveUp";
	inline constexpr const char* UIBuyBooster = "Prefabs/UI/GamePlay/UIBuyBooster";
	inline constexpr const char* UIBuyBoosterGameplay = "Prefabs/UI/GamePlay/UIBuyBoosterGameplay";
	inline constexpr const char* UIGameWin = "Prefabs/UI/GamePlay/UIGameWin";
	inline constexpr const char* UIGameWinSpecial = "Prefabs/UI/GamePlay/UIGameWinSpecial";
	inline constexpr const char* UIGameWinWorldTour = "Prefabs/UI/GamePlay/UIGameWinWorldTour";
	inline constexpr const char* UIGameLoseWorldTour = "Prefabs/UI/GamePlay/UIGameLoseWorldTour";
	inline constexpr const char* UIGameLose = "Prefabs/UI/GamePlay/UIGameLose";
	inline constexpr const char* UIGameLoseSpecial = "Prefabs/UI/GamePlay/UIGameLoseSpecial";
	inline constexpr const char* UITimeUp = "Prefabs/UI/GamePlay/UITimeUp";

	inline constexpr const char* UILoadingScene = "Prefabs/UI/Loading/UILoadingScene";
	inline constexpr const char* UILoadingTime = "Prefabs/UI/Loading/UILoadingTime";

	inline constexpr const char* UILevelGoal = "Prefabs/UI/Map/UILevelGoal";
	inline constexpr const char* UITopbarMap = "Prefabs/UI/Map/UITopbarMap";
	inline constexpr const char* UISetting = "Prefabs/UI/Map/UISetting";
	inline constexpr const char* UIChooseData = "Prefabs/UI/Map/UIChooseData";
	inline constexpr const char* UIMsgBox = "Prefabs/UI/Map/UIMsgBox";
	inline constexpr const char* UIPopupReplayLevel = "Prefabs/UI/Map/UIPopupReplayLevel";
	inline constexpr const char* UIStore = "Prefabs/UI/Map/UIStore";
	inline constexpr const char* UILollipop = "Prefabs/UI/Map/UILollipop";
	inline constexpr const char* UIBuyHeart = "Prefabs/UI/Map/UIBuyHeart";
	inline constexpr const char* UIBuyHeartWorldTour = "Prefabs/UI/Map/UIBuyHeartWorldTour";
	inline constexpr const char* UIFreeHeart = "Prefabs/UI/Map/UIFreeHeart";
	inline constexpr const char* UIStarterPack = "Prefabs/UI/Map/UIStarterPack";
	inline constexpr const char* UIBuyFeedBack = "Prefabs/UI/Map/UIBuyFeedBack";
	inline constexpr const char* UIStarterPackV2 = "Prefabs/UI/Map/UIStarterPackV2";
	inline constexpr const char* UIStarterPackV2Collect = "Prefabs/UI/Map/UIStarterPackV2Collect";
	inline constexpr const char* UIStarterPackNew = "Prefabs/UI/Map/UIStarterPackNew";
	inline constexpr const char* UISpecialOffer = "Prefabs/UI/Map/UISpecialOffer";
	inline constexpr const char* UISpecialOfferMissOut = "Prefabs/UI/Map/UISpecialOfferMissOut";
	inline constexpr const char* UIStarterPackFail = "Prefabs/UI/Map/UIStarterPackFail";
	inline constexpr const char* UIStarterPackFailNew = "Prefabs/UI/Map/UIStarterPackFailNew";
	inline constexpr const char* UICoinPack = "Prefabs/UI/Map/UICoinPack";
	inline constexpr const char* UIGemPack = "Prefabs/UI/Map/UIGemPack";
	inline constexpr const char* UIEmailBox = "Prefabs/UI/Map/UIEmailBox";
	inline constexpr const char* UICanvasMap = "Prefabs/UI/Map/UICanvasMap";
	inline constexpr const char* UICanvasMapAB = "Prefabs/UI/Map/UICanvasMapAB";
	inline constexpr const char* UICanvasMapIpad = "Prefabs/UI/Map/UICanvasMapIpad";
	inline constexpr const char* UIReferal = "Prefabs/UI/Map/UIReferal";
	inline constexpr const char* UIRecomentLogin = "Prefabs/UI/Map/UIRecomentLogin";
	inline constexpr const char* UILoginOptions = "Prefabs/UI/Map/UILoginOptions";
	inline constexpr const char* UIRate = "Prefabs/UI/Map/UIRate";
	inline constexpr const char* UILevelLock = "Prefabs/UI/Map/UILevelLock";
	inline constexpr const char* UIRequireKeyLevel = "Prefabs/UI/Map/UIRequireKeyLevel";
	inline constexpr const char* UIRequireKeyRestaurant = "Prefabs/UI/Map/UIRequireKeyRestaurant";
	inline constexpr const char* UINavigation = "Prefabs/UI/Map/UINavigation";
	inline constexpr const char* UIRateNew = "Prefabs/UI/Map/UIRateNew";
	inline constexpr const char* UIPurchaseUnicorn = "Prefabs/UI/Map/UIPurchaseUnicorn";
	inline constexpr const char* UIPopupComingSoon = "Prefabs/UI/Map/UIPopupComingSoon";
	inline constexpr const char* UIWatchAdsShop = "Prefabs/UI/Map/UIWatchAdsShop";
	inline constexpr const char* UISpinWheel = "Prefabs/UI/Map/UISpinWheel";
	inline constexpr const char* UISpecialEvent = "Prefabs/UI/Map/UISpecialEvent";
	inline constexpr const char* UILevelGoalSpecialEvent = "Prefabs/UI/Map/UILevelGoalSpecialEvent";
	inline constexpr const char* UILetter = "Prefabs/UI/Map/UILetter";
	inline constexpr const char* UIInfoBoost = "Prefabs/UI/Map/UIInfoBoost";
	inline constexpr const char* UIRecipes = "Prefabs/UI/Map/UIRecipes";
	inline constexpr const char* UICollectIngredient = "Prefabs/UI/Map/UICollectIngredient";
	inline constexpr const char* UICollectEventCL = "Prefabs/UI/Map/UICollectEventCL";
	inline constexpr const char* UIStarGiftBoxClaim = "Prefabs/UI/Map/UIStarGiftBoxClaim";
	inline constexpr const char* UILevelGoalWorldTour = "Prefabs/UI/Map/UILevelGoalWorldTour";
	inline constexpr const char* UIGemSpecialOffer = "Prefabs/UI/Map/UIGemSpecialOffer";
	inline constexpr const char* UIGoal = "Prefabs/UI/Map/UIGoal";
	inline constexpr const char* UIServerError = "Prefabs/UI/Map/UIServerError";
	inline constexpr const char* UIUpdateReward = "Prefabs/UI/Map/UIUpdateReward";
	inline constexpr const char* UIRestDownloading = "Prefabs/UI/Map/UIRestDownloading";
	inline constexpr const char* UINoAds = "Prefabs/UI/Map/UINoAds";
	inline constexpr const char* UIServerError2 = "Prefabs/UI/Map/UIServerError2";
	inline constexpr const char* UIUnlockNewRest = "Prefabs/UI/Map/UIUnlockNewRest";
	inline constexpr const char* UIEmailGift = "Prefabs/UI/Map/UIEmailGift";
	inline constexpr const char* UIEmailGiftConfirm = "Prefabs/UI/Map/UIEmailGiftConfirm";
	inline constexpr const char* UIEmailChange = "Prefabs/UI/Map/UIEmailChange";
	inline constexpr const char* UINoLevel = "Prefabs/UI/Map/UINoLevel";
	inline constexpr const char* UILollipopCapacity = "Prefabs/UI/Map/UILollipopCapacity";
	inline constexpr const char* UIPreview = "Prefabs/UI/Map/UIPreview";
	inline constexpr const char* UIFlavorPack = "Prefabs/UI/Map/UIFlavorPack";
	inline constexpr const char* UISpecialOfferV2 = "Prefabs/UI/Map/UISpecialOfferV2";

	inline constexpr const char* UIUpgrade = "Prefabs/UI/Map/Upgrade/UIUpgrade";
	inline constexpr const char* UIUpgradeDeliver = "Prefabs/UI/Map/Upgrade/UIUpgradeDeliver";
	inline constexpr const char* UIUpgradeConvert = "Prefabs/UI/Map/Upgrade/UIUpgradeConvert";

	inline constexpr const char* UIDailyBonus = "Prefabs/UI/Map/daily_bonus/UIDailyBonus";

	inline constexpr const char* UIHappiness = "Prefabs/UI/Map/happiness/UIHappiness";
	inline constexpr const char* UIHappinessInput = "Prefabs/UI/Map/happiness/UIHappinessInput";
	inline constexpr const char* UIHappinessTimer = "Prefabs/UI/Map/happiness/UIHappinessTimer";
	inline constexpr const char* UIHappinessShare = "Prefabs/UI/Map/happiness/UIHappinessShare";

	inline constexpr const char* UIUserProfile = "Prefabs/UI/Map/profile/UIUserProfile";

	inline constexpr const char* UILanguage = "Prefabs/UI/Map/language/UILanguage";

	inline constexpr const char* UIInviteNotice = "Prefabs/UI/Map/invite/UIInviteNotice";
	inline constexpr const char* UIInviteClaim = "Prefabs/UI/Map/invite/UIInviteClaim";
	inline constexpr const char* UIInviteFriend = "Prefabs/UI/Map/invite/UIInviteFriend";

	inline constexpr const char* UINewRewardIAP = "Prefabs/UI/Map/iap/UINewRewardIAP";

	inline constexpr const char* UIWorldTour = "Prefabs/UI/Map/world_tour/UIWorldTour";

	inline constexpr const char* UISocial = "Prefabs/UI/Map/social/UISocial";
	inline constexpr const char* UIInviteJoinTeamMsg = "Prefabs/UI/Map/social/UIInviteJoinTeamMsg";
	inline constexpr const char* UISocialInvite = "Prefabs/UI/Map/social/UISocialInvite";
	inline constexpr const char* UISocialSpeedUp = "Prefabs/UI/Map/social/UISocialSpeedUp";
	inline constexpr const char* UISocialSpeedUpHeart = "Prefabs/UI/Map/social/UISocialSpeedUpHeart";
	inline constexpr const char* UISocialSpeedUpHeartReset = "Prefabs/UI/Map/social/UISocialSpeedUpHeartReset";
	inline constexpr const char* UISocialSpeedUpCoinReset = "Prefabs/UI/Map/social/UISocialSpeedUpCoinReset";
	inline constexpr const char* UISocialAvatar = "Prefabs/UI/Map/social/UISocialAvatar";
	inline constexpr const char* UISocialSticker = "Prefabs/UI/Map/social/UISocialSticker";
	inline constexpr const char* UISocialTopTeamQuest = "Prefabs/UI/Map/social/UISocialTopTeamQuest";
	inline constexpr const char* UITeamQuestIntro = "Prefabs/UI/Map/social/UITeamQuestIntro";
	inline constexpr const char* UIGuildQuestMember = "Prefabs/UI/Map/social/UIGuildQuestMember";
	inline constexpr const char* UITeamAbout = "Prefabs/UI/Map/social/UITeamAbout";
	inline constexpr const char* UITeamEdit = "Prefabs/UI/Map/social/UITeamEdit";
	inline constexpr const char* UITeamDetail = "Prefabs/UI/Map/social/UITeamDetail";
	inline constexpr const char* UITeamSearch = "Prefabs/UI/Map/social/UITeamSearch";
	inline constexpr const char* UIChooseBoost = "Prefabs/UI/Map/social/UIChooseBoost";
	inline constexpr const char* UIChooseRest = "Prefabs/UI/Map/social/UIChooseRest";
	inline constexpr const char* UIAskHeart = "Prefabs/UI/Map/social/UIAskHeart";
	inline constexpr const char* UIAcceptHeart = "Prefabs/UI/Map/social/UIAcceptHeart";
	inline constexpr const char* UISendHeart = "Prefabs/UI/Map/social/UISendHeart";

	inline constexpr const char* UIAchievement = "Prefabs/UI/Achievement/UIAchievement";
	inline constexpr const char* UIDailyQuest = "Prefabs/UI/Achievement/UIDailyQuest";
	inline constexpr const char* UIDailyQuestAlert = "Prefabs/UI/Achievement/UIDailyQuestAlert";
	inline constexpr const char* UIAlertAchievement = "Prefabs/UI/Achievement/UIAlertAchievement";

	inline constexpr const char* UIInfinity = "Prefabs/UI/InfinityHeart/UIInfinity";
	inline constexpr const char* UIRewardHeart = "Prefabs/UI/InfinityHeart/UIRewardHeart";
	inline constexpr const char* UIRewardHeartWorldTour = "Prefabs/UI/InfinityHeart/UIRewardHeartWorldTour";

	inline constexpr const char* UIPopupNewVersion = "Prefabs/UI/PopupNewVersion/UIPopupNewVersion";

	inline constexpr const char* UIUserTrophy = "Prefabs/UI/UserTrophy/UIUserTrophy";

	inline constexpr const char* UIComingSoon = "Prefabs/UI/WhatNew/UIComingSoon";

	inline constexpr const char* UIDeleteProgress = "Prefabs/UI/DeleteAccount/UIDeleteProgress";
	inline constexpr const char* UIDeleteAbout = "Prefabs/UI/DeleteAccount/UIDeleteAbout";
	inline constexpr const char* UIDeleteConfirm = "Prefabs/UI/DeleteAccount/UIDeleteConfirm";
	inline constexpr const char* UIDeleteSuccess = "Prefabs/UI/DeleteAccount/UIDeleteSuccess";

	inline constexpr const char* UIEvent = "Prefabs/UI/Event/UIEvent";
	inline constexpr const char* UIEventLeaderBoard = "Prefabs/UI/Event/UIEventLeaderboard";
	inline constexpr const char* UIGoalEndless = "Prefabs/UI/Event/UIGoalEndless";
	inline constexpr const char* UIGameLoseEndless = "Prefabs/UI/Event/UIGameLoseEndless";
	inline constexpr const char* UIRewardEvent = "Prefabs/UI/Event/UIRewardEvent";
	inline constexpr const char* UILevelGoalEvent = "Prefabs/UI/Event/UILevelGoalEvent";
	inline constexpr const char* UIQuestEventQM = "Prefabs/UI/Event/UIQuestEventQM";
	inline constexpr const char* UILeaderEventQM = "Prefabs/UI/Event/UILeaderEventQM";
	inline constexpr const char* UIIntroEventQM = "Prefabs/UI/Event/UIIntroEventQM";

	// --- nothing calls these yet ---
	inline constexpr const char* UIMsgBoxTexture = "Prefabs/UI/Map/UIMsgBoxTexture";
	inline constexpr const char* UILogin = "Prefabs/UI/Map/UILogin";
	inline constexpr const char* UIPopupChooseLevel = "Prefabs/UI/Map/UIPopupChooseLevel";
	inline constexpr const char* UIPopupSelectLevel = "Prefabs/UI/Map/UIPopupSelectLevel";
	inline constexpr const char* UIWatchAds = "Prefabs/UI/Map/UIWatchAds";
	inline constexpr const char* UIMiniGame = "Prefabs/UI/Map/UIMiniGame";
	inline constexpr const char* UIAppTracking = "Prefabs/UI/Map/UIAppTracking";
	inline constexpr const char* UIEmail = "Prefabs/UI/Map/UIEmail";
	inline constexpr const char* UILoginAccept = "Prefabs/UI/Map/UILoginAccept";
	inline constexpr const char* UIWaitEvent = "Prefabs/UI/Map/UIWaitEvent";
	inline constexpr const char* UIDecorate = "Prefabs/UI/Map/decorate/UIDecorate";
	inline constexpr const char* UIEventPopup = "Prefabs/UI/Map/event_popup/UIEventPopup";
	inline constexpr const char* UISmallIAP = "Prefabs/UI/Map/iap/UISmallIAP";
	inline constexpr const char* UIRewardClaim = "Prefabs/UI/Map/world_tour/UIRewardClaim";
	inline constexpr const char* UISocialTopTeam = "Prefabs/UI/Map/social/UISocialTopTeam";
	inline constexpr const char* UIAlertDailyTask = "Prefabs/UI/DailyTask/UIAlertDailyTask";
	inline constexpr const char* UIWhatNew = "Prefabs/UI/WhatNew/UIWhatNew";
}
