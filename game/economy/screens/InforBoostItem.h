#pragma once

#include "engine/core/Component.h"

#include <string>

class Image;
class Sprite;
class Text;

// What one kind of booster does. A row of InfoBoostControll.
class InforBoostItem : public Component {
public:
	void Init(const std::string& name, const std::string& description);
	void SetIcon(Sprite* icon);

private:
	Ref<Image> imgIcon;
	Ref<Text> txtTitle;
	Ref<Text> txtDes;

	COMPONENT(InforBoostItem, Component, imgIcon, txtTitle, txtDes)
};
