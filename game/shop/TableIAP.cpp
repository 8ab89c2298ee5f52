#include "game/shop/TableIAP.h"

#include "engine/values/Clock.h"
#include "game/data/GameConfigManager.h"
#include "game/foundation/DateTimeUtils.h"

REGISTER_TABLE(TableIAP)

std::shared_ptr<TableIAP> TableIAP::Parse(const ConfigText& file) {
	return file.Read<TableIAP>();
}

// A date that can't be read promises no end.
bool IAPItemCfg::IsPromoteAvailable() const {
	DateTime end = DateTime::Max();
	DateTimeUtils::TryParseExact(promoteExpriedAt, end);
	return !promoteExpriedAt.empty() && end > Clock::Now();
}
