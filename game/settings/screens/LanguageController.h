#pragma once

#include "game/ui/popups/UIPopWindows.h"

class LanguageItemController;
class Sprite;
struct LanguageData;

// The languages that the game speaks. A tap on one changes all texts at once.
class LanguageController : public UIPopWindows {
public:
	void OnShow() override;
	void Select(LanguageItemController* component);
	LanguageItemController* CreateItem();
	Sprite* GetCountrySprite(const LanguageData& data) const;
	// The flag for a language's text key; empty for an unknown one.
	static std::string GetSpriteName(const std::string& languageName);

private:
	std::vector<Ref<LanguageItemController>> languageItemControllers;

	Ref<LanguageItemController> languageItem;
	Ref<Node> languageParent;

	COMPONENT(LanguageController, UIPopWindows, languageItem, languageParent)
};
