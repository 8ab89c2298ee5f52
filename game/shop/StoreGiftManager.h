#pragma once

// Gifts of the shop for levels won.
class StoreGiftManager {
public:
	static void IncreaseLevelWin() {}
	static void ResetLevelWin() {}
};
