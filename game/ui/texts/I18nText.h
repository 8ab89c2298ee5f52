#pragma once

#include "engine/core/Component.h"
#include "game/ui/texts/KeyValueObj.h"

#include <map>
#include <string>
#include <vector>

// Gives the label beside it a fixed text in the player's language:
//
//	label +Text +I18nText key=Loading
class I18nText : public Component {
public:
	static std::map<std::string, std::string> ListToDict(const std::vector<KeyValueObj>& i18n_params);

protected:
	void OnCreate() override;

private:
	std::string key;
	std::vector<KeyValueObj> i18n_params;

	COMPONENT(I18nText, Component, key, i18n_params)
};
