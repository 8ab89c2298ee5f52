#pragma once

#include "engine/core/EnumNames.h"

// The clips that the game asks for. Each value is called like its clip in content/sounds.
// None: the clip's name is given beside it, as by the kitchen.
enum class TypeAudio : int {
	Music_Map, Music_Bg_GamePlay, Sound_Click_Button, Sound_Cooking, Sound_Cook_Done, Sound_Tap_Food, Happy_Male1, Happy_Male2,
	Happy_Male3, Happy_Male4, Happy_Male5, Happy_Female1, Happy_Female2, Happy_Female3, Happy_Female4, Happy_Female5,
	Angry_Male1, Angry_Male2, Angry_Male3, Angry_Male4, Angry_Male5, Angry_Female1, Angry_Female2, Angry_Female3,
	Angry_Female4, Angry_Female5, Game_Win, Game_Lose, Open_Box, Tik_Tok, Bubble_Order, Sound_Drink, Sound_Congrat, None,
	Sound_Tap_Boost, Combo3, Combo4, Combo5, Sound_Burned, Coin_Table, Coin_Topbar, Sound_Trash, Sound_Error,
	Achievement_Alert, Upgrade_BGM, Open_Popup, Close_Popup, Sound_Loading, CusLoosingPatience, CompletedWholeOrder,
	NewCusOrder, Sound_Ballon, Sound_Congrat2, Music_Minigame, SpinWheel, TimeClock, Sound_Upgrade_Success,
	Sound_Upgrade_Item_Click, Sound_Upgrade_Unbox, Sound_Open_GiftBox, Sound_Fly_Item, Goal_In, Goal_Out, Goal_Appear,
	Sound_Click_Play, Tutorial_Appear, Sound_Back_To_Map, Tap_To_Serve, TimeClock2, Collect_Coin
};
ENUM_NAMES(TypeAudio,
	"Music_Map", "Music_Bg_GamePlay", "Sound_Click_Button", "Sound_Cooking", "Sound_Cook_Done", "Sound_Tap_Food",
	"Happy_Male1", "Happy_Male2", "Happy_Male3", "Happy_Male4", "Happy_Male5", "Happy_Female1", "Happy_Female2",
	"Happy_Female3", "Happy_Female4", "Happy_Female5", "Angry_Male1", "Angry_Male2", "Angry_Male3", "Angry_Male4",
	"Angry_Male5", "Angry_Female1", "Angry_Female2", "Angry_Female3", "Angry_Female4", "Angry_Female5", "Game_Win",
	"Game_Lose", "Open_Box", "Tik_Tok", "Bubble_Order", "Sound_Drink", "Sound_Congrat", "None", "Sound_Tap_Boost", "Combo3",
	"Combo4", "Combo5", "Sound_Burned", "Coin_Table", "Coin_Topbar", "Sound_Trash", "Sound_Error", "Achievement_Alert",
	"Upgrade_BGM", "Open_Popup", "Close_Popup", "Sound_Loading", "CusLoosingPatience", "CompletedWholeOrder", "NewCusOrder",
	"Sound_Ballon", "Sound_Congrat2", "Music_Minigame", "SpinWheel", "TimeClock", "Sound_Upgrade_Success",
	"Sound_Upgrade_Item_Click", "Sound_Upgrade_Unbox", "Sound_Open_GiftBox", "Sound_Fly_Item", "Goal_In", "Goal_Out",
	"Goal_Appear", "Sound_Click_Play", "Tutorial_Appear", "Sound_Back_To_Map", "Tap_To_Serve", "TimeClock2", "Collect_Coin")
