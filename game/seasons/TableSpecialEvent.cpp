#include "game/seasons/TableSpecialEvent.h"

#include "game/data/GameConfigManager.h"
#include "game/seasons/SpecialEventManager.h"

REGISTER_TABLE(TableSpecialEvent)

std::shared_ptr<TableSpecialEvent> TableSpecialEvent::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableSpecialEvent>();
	table->data = file.Read<EventSP::EventData>();
	EventSP::SpecialEventManager::SetEventData(table->data);
	EventSP::SpecialEventManager::CheckNeedDownloadBundle();
	return table;
}
