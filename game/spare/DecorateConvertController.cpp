/*
 * Shows a decoration's name and price, and holds the purchase callback until the button is tapped.
 * The popup then closes first, and the callback runs after it.
 */
#include "game/spare/DecorateConvertController.h"

#include "engine/ui/Button.h"
#include "game/ui/texts/I18nExtension.h"

#include <utility>

REGISTER(DecorateConvertController)

void DecorateConvertController::OnStart() {
	Base::OnStart();
	btnOk->onClick.Add(this, &DecorateConvertController::OnClickBtnOk);
}

void DecorateConvertController::Init(const DecorateData& data, Action<> newCallBack) {
	callBack = std::move(newCallBack);
	I18nExtension::SetTextI18n(txtName, data.name);
	CostItem::ShowPrice(costCoin, costGem, data.costCoin, data.costGem, "Decorate/Free");
}

void DecorateConvertController::OnClickBtnOk() {
	// The callback is moved to a local, so it no longer depends on this popup's field once closing
	// starts.
	Action<> buy = std::exchange(callBack, {}); // one tap is enough
	OnClickBtnClose();
	buy();
}
