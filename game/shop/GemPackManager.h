#pragma once

// The packs of gems, and the piggy bank among them.
class GemPackManager {
public:
	// The piggy bank is read again when it is next shown.
	static void ResetPiggyBankCurrentData();
	// A won level puts gems into it.
	static void AddGemPackAmount();
};
