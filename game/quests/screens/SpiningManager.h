#pragma once

#include "game/quests/TableSpinWheel.h"
#include "game/ui/popups/UIPopWindows.h"

class Image;
class SkeletonView;
class SpiningRewardFx;
class SpinRewardItem;

// The prize wheel: a few spins for coins, once all keys of a restaurant are there. A spin is paid, counted and its prize given
// when the wheel begins to turn; what follows only shows it.
class SpiningManager : public UIPopWindows {
public:
	// The restaurant that the map shows has a wheel.
	static bool IsUnlockSpin();
	// No spin is left in that restaurant.
	static bool IsMaxTimeSpin(int rest_id);

	void OnShow() override;
	void OnClickBtnClose() override;
	void OnClickBtnSpin();

protected:
	void OnStart() override;

private:
	void SetDataReward();
	bool LacksCoins() const;
	Routine SpinTheWheel(float target);
	void KnockPointer();
	Routine ShowReward();

	bool isSpining = false; // or the prize is being shown
	int anglePerItem = 0;
	int itemNumber = 0; // the slot that was drawn
	int indexSpin = 0;  // the table's row
	int priceSpin = 0;
	int lastSlot = 0;   // that passed the pointer
	std::vector<std::vector<GameRewardItem>> listReward; // the wheel's slots

	Ref<Button> btnSpin;
	Ref<Image> imgCoin;
	Ref<Text> txtPrice;
	Ref<Node> wheel;
	Ref<Node> pointer;
	Ref<SkeletonView> rim; // its lights
	std::vector<Ref<SpinRewardItem>> listRewardUI;
	Ref<SpiningRewardFx> fxReward; // a single prize
	COMPONENT(SpiningManager, UIPopWindows, btnSpin, imgCoin, txtPrice, wheel, pointer, rim, listRewardUI, fxReward)
};
