#include "game/seasons/EventPopupData.h"

#include "engine/storage/Json.h"

std::optional<EventPopupCondition> EventPopupData::ParseCondition() const {
	try {
		return Json::Read<EventPopupCondition>(show_condition, "");
	} catch (const std::exception& error) {
		Log::Error(std::string("ParseCondition : ") + error.what());
		return {};
	}
}
