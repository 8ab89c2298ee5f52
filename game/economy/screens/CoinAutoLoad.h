#pragma once

#include "engine/core/Component.h"

class Image;

// Shows the coin of the restaurant that the player is in: as a picture, or as a skin of coins that move.
class CoinAutoLoad : public Component {
protected:
	void OnEnable() override;

private:
	Ref<Image> icon;

	COMPONENT(CoinAutoLoad, Component, icon)
};
