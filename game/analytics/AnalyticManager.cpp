#include "game/analytics/AnalyticManager.h"

#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"

#include <cmath>

static constexpr float SMALL_SPENDER = 32; // dollars at most

std::string AnalyticManager::GetUserType() {
	float spent = DataManager::GetDataCurrency()->GetTotalMoneySpent();
	if (spent <= 0) {
		return "Free";
	}
	return (spent <= SMALL_SPENDER ? "Pur" : "Uni") + std::to_string(std::lrint(spent));
}
