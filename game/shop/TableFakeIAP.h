#pragma once

#include "game/data/ConfigText.h"

// Whether players are asked why they chose a pack. The file may also hold settings of a ticker that the game doesn't have.
class TableFakeIAP {
	CONFIG_TABLE(TableFakeIAP, "table_fake_iap.json")
	int enableFeedBackPopup = 1;
	std::vector<std::string> feedBackComboBox; // as many as there are answers; the last one is a text of the player's own
	RECORD(enableFeedBackPopup, feedBackComboBox)
};
