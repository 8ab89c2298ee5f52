#pragma once

#include "engine/core/Component.h"
#include "game/services/LanguageData.h"

class Button;
class Image;
class LanguageController;
class Text;

// A language to choose.
class LanguageItemController : public Component {
public:
	void Init(const LanguageData& data, LanguageController* ctrl);
	void Select();
	void UnSelect();

	LanguageData data;

protected:
	void OnStart() override;

private:
	Ref<LanguageController> controller;
	Ref<Text> txtLanguage;
	Ref<Image> imgCountry;
	Ref<Button> btnChoose;
	Ref<Node> imgMark;

	COMPONENT(LanguageItemController, Component, txtLanguage, imgCountry, btnChoose, imgMark)
};
