#pragma once

#include "engine/core/Component.h"

// The map's button for the current restaurant's pack of coins. Nothing shows it yet.
class CoinPackBtn : public Component {
protected:
	void OnStart() override;

private:
	void OnClickButton();

	COMPONENT(CoinPackBtn, Component)

	// --- nothing calls these yet ---
public:
	void Show();
	void Hide();
};
