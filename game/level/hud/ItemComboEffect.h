#pragma once

#include "engine/core/Component.h"
#include "engine/values/Vector.h"

class Image;
class Text;

namespace QuillBarrow {
	class SpineController;
}

// What a run of quick serves pays, as it pops up over an order.
class ItemComboEffect : public Component {
public:
	ItemComboEffect();
	~ItemComboEffect() override;

	// The position is that of the order's upper edge. Index 0 to 2: the third, fourth and fifth serve.
	void Init(Vector3 position, int index);
	void Open();
	void Close();

protected:
	void OnCreate() override;

private:
	void FindSpine();
	void Place(Vector3 order);
	Routine ShowReward();

	Ref<Node> objSpine;
	Ref<Text> txtRewardNumber;
	Ref<Image> iconCoin;
	std::unique_ptr<QuillBarrow::SpineController> mySpine;
	int index = 0;

	COMPONENT(ItemComboEffect, Component, objSpine, txtRewardNumber, iconCoin)
};
