/*
 * Shows one decoration of the popup's table and sells it for the restaurant that the popup is on.
 * Init must come before a tap, since the tap reads the row and the popup that Init stored. Gems
 * come from the shared wallet and coins from the restaurant's own money, and the purchase is
 * written to that restaurant's decoration data.
 */
#include "game/spare/DecorateDetailController.h"

#include "engine/values/Clock.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataDecorate.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/spare/DecorateController.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(DecorateDetailController)

void DecorateDetailController::OnStart() {
	btnBuy->onClick.Add(this, &DecorateDetailController::OnClickBtnBuy);
}

void DecorateDetailController::Init(const DecorateData& decoration, DecorateController* popup) {
	// A copy of the row, so the price charged later is the one shown here.
	decorateData = decoration;
	controller = popup;
	imgItem->SetSprite(popup->GetSprite(decoration.image));
	I18nExtension::SetTextI18n(txtName, decoration.name);
	CostItem::ShowPrice(costCoin, costGem, decoration.costCoin, decoration.costGem, "Decorate/Free");
}

void DecorateDetailController::ShowFullState() {
	I18nExtension::SetTextI18n(txtState, "Decorate/Full");
	txtState->node->SetActive(true);
}

void DecorateDetailController::HideFullState() {
	txtState->node->SetActive(false);
}

void DecorateDetailController::OnClickBtnBuy() {
	std::shared_ptr<DataRestaurant> restaurant = GameUtils::GetDataRest(controller->currentResId);
	DataCurrency* wallet = DataManager::GetDataCurrency();
	// Both balances are checked before either is touched. With a price of 5 gems and 100 coins, 5
	// gems and 99 coins buy nothing and nothing is taken.
	if (wallet->GetGems() < decorateData.costGem || restaurant->GetCoins() < decorateData.costCoin) {
		return;
	}
	wallet->CostGem(decorateData.costGem);
	restaurant->CostCoin(decorateData.costCoin);
	ModelDecorateData record = restaurant->dataDecorate->GetDecorateData(decorateData.id);
	// The record is a local value, so the new level and time count only once SetDecorateData puts
	// it back.
	record.SetSubData({.level = decorateData.level, .time = DateTimeUtils::ToStringFormatExact(Clock::Now())});
	restaurant->dataDecorate->SetDecorateData(record);
}
