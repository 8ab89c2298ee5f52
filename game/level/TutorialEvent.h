#pragma once

#include "engine/core/EnumNames.h"

// What a step of a level's tutorial waits for. Stored under these names.
enum class TutorialEvent : int {
	None,
	SetupLevel,
	FoodBubbleShowed,
	OnClickBackgroundTutorial,
	OnClickFocus,
	OnDoubleClickFocus,
	ChangedStateCooked,
	StartGameplay, // too early for a step that pauses the level
	ShowAdsButton,
	BurntFood,
	TrashedFood,
	CustomerLeaved,
	GetFullStage,
	GameplayLostHeart,
	CatchUp,
	CloseMenu,
	BeforeShowWarningPopup_NMC_NMT,
	AfterShowWarningPopup_NSC,
	OnClickAnywhere,
	ComboUnlocked,
	OnClickBtnOK,
	OnAfterServe,
};
ENUM_NAMES(TutorialEvent, "None", "SetupLevel", "FoodBubbleShowed", "OnClickBackgroundTutorial", "OnClickFocus",
	"OnDoubleClickFocus", "ChangedStateCooked", "StartGameplay", "ShowAdsButton", "BurntFood", "TrashedFood",
	"CustomerLeaved", "GetFullStage", "GameplayLostHeart", "CatchUp", "CloseMenu", "BeforeShowWarningPopup_NMC_NMT",
	"AfterShowWarningPopup_NSC", "OnClickAnywhere", "ComboUnlocked", "OnClickBtnOK", "OnAfterServe")
