#pragma once

#include "game/ui/popups/UIPopWindows.h"

class DataRestaurant;
class Image;
struct UpgradeData;

// Asks whether gems are to stand in for the coins that an upgrade lacks.
class UpgradeConvertController : public UIPopWindows {
public:
	static inline Ref<UpgradeConvertController> Instance; // the one that is open
	Action<> callBack; // presses its button, for lessons

	// cb buys the upgrade.
	void Init(std::shared_ptr<DataRestaurant> dataRestaurant, const UpgradeData& upgradeData, int gemQuanity, Action<> cb);

protected:
	void OnCreate() override;

private:
	Ref<Button> btnUpgrade;
	Ref<Text> txtCurrent; // the coins that are missing
	Ref<Text> txtCoin;    // the coins that the player has
	Ref<Text> txtGem;
	Ref<Image> iconCoin;
	Ref<Image> imgCoin;
	Ref<Image> plus;

	COMPONENT(UpgradeConvertController, UIPopWindows, btnUpgrade, txtCurrent, txtCoin, txtGem, iconCoin, imgCoin, plus)
};
