#include "game/foundation/SmallRecords.h"

#include "engine/values/Strings.h"

// --- nothing calls these yet ---

std::string QuillBarrow::StringArray::ToString() const {
	return Strings::Join(items, " | ");
}
