#include "engine/motion/SkeletonData.h"

#include "engine/storage/Files.h"

#include <algorithm>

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

std::shared_ptr<const SkeletonData> SkeletonData::MakeEmpty(const std::string& path) {
	auto data = std::make_shared<SkeletonData>();
	data->path = path;
	data->skins.push_back({"default", {}});
	data->isEmpty = true;
	return data;
}

const SkeletonAnimation* SkeletonData::FindAnimation(std::string_view name) const {
	int found = Find(animations, name);
	if (found >= 0) {
		return &animations[found];
	}
	if (!isEmpty || name.empty()) {
		return nullptr;
	}
	auto asked = std::find_if(askedFor.begin(), askedFor.end(), [&](const SkeletonAnimation& one) { return one.name == name; });
	if (asked != askedFor.end()) {
		return &*asked;
	}
	askedFor.push_back({std::string(name), 1});
	return &askedFor.back();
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
	return isEmpty ? 0 : Find(skins, name);
}
