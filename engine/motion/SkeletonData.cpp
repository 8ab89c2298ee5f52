#include "engine/motion/SkeletonData.h"

#include "engine/storage/Files.h"

template <class Item>
static int Find(const std::vector<Item>& items, std::string_view name) {
	for (size_t i = 0; i < items.size(); i++) {
		if (items[i].name == name) {
			return static_cast<int>(i);
		}
	}
	return -1;
}

std::shared_ptr<const SkeletonData> SkeletonData::ReadFile(const std::string& path) {
	return Read(path, [](const std::string& file) -> std::optional<std::string> {
		if (!Files::Exists(file)) {
			return std::nullopt;
		}
		return Files::ReadText(file);
	});
}

const SkeletonAnimation* SkeletonData::FindAnimation(std::string_view name) const {
	int found = Find(animations, name);
	return found < 0 ? nullptr : &animations[found];
}

int SkeletonData::FindBone(std::string_view name) const {
	return Find(bones, name);
}

int SkeletonData::FindSlot(std::string_view name) const {
	return Find(slots, name);
}

int SkeletonData::FindPicture(std::string_view name) const {
	return Find(pictures, name);
}

int SkeletonData::FindSkin(std::string_view name) const {
	return Find(skins, name);
}
