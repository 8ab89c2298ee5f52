#include "game/foundation/SmallRecords.h"

#include "engine/values/Strings.h"

std::string QuillBarrow::StringArray::ToString() const {
	return Strings::Join(items, " | ");
}
