#pragma once

#include "game/spare/TableDecorate.h"
#include "game/ui/popups/UIPopWindows.h"
#include "game/upgrades/screens/CostItem.h"

// Asks before a decoration is bought. Its button tells the price.
class DecorateConvertController : public UIPopWindows {
public:
	// The callback buys it, once the popup has made room.
	void Init(const DecorateData& data, Action<> callBack);
	void OnClickBtnOk();

protected:
	void OnStart() override;

private:
	Action<> callBack;
	Ref<Text> txtName;
	CostItem costCoin;
	CostItem costGem;
	Ref<Button> btnOk;

	COMPONENT(DecorateConvertController, UIPopWindows, txtName, costCoin, costGem, btnOk)
};
