#include "game/kitchen/ResourceFilesData.h"

bool ResourceFilesData::Validate(const ResourceFilesData& data) {
	return !data.uniqueItemName.empty() && !(data.isImage && data.IsAtlas()) && data.upgradesNumber > 0;
}
