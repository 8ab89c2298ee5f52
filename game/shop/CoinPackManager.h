#pragma once

// The pack of coins that is offered for a restaurant.
class CoinPackManager {
public:
	// Forgets when it was offered.
	static void Reset(int resId);
};
