#pragma once

namespace EventQM {
	// What the level won last adds to a competition, by what the competition counts.
	struct ScoreDetail {
		int numDrink = 0;
		int numCoin = 0;
		int numDish = 0; // drinks are none
		int numLike = 0; // orders served with at least half the patience left
		int numCus = 0;
		int numComboMax = 0;
		int numTip = 0;
		int numLvNoBurn = 0; // 1 or 0, as the next two
		int numLvNoTrash = 0;
		int numLvNoCusLeave = 0;
		int numCombo = 0; // coins
		int numStar = 0;
	};
}
