#include "tools/restaurant/SkeletonFiles.h"

#include "engine/motion/SkeletonData.h"
#include "engine/storage/Files.h"

std::optional<std::string> SkeletonFiles::ReadText(const std::string& name) const {
	std::string file = own + "/" + name + ".txt";
	if (own.empty() || !Files::Exists(file)) {
		file = Files::Resource("Skeletons/" + name);
	}
	return file.empty() ? std::nullopt : std::optional(Files::ReadText(file));
}

std::shared_ptr<const SkeletonData> SkeletonFiles::Read(const std::string& name) const {
	return SkeletonData::Read(name, [this](const std::string& path) { return ReadText(path); });
}

void SkeletonFiles::Copy(const std::string& name, const std::string& folder) const {
	SkeletonData::Read(name, [&](const std::string& path) {
		std::optional<std::string> text = ReadText(path);
		if (auto target = Files::Inside(folder, path + ".txt"); target && text) {
			Files::MakeFolder(Files::Folder(*target));
			Files::Write(*target, *text);
		}
		return text;
	});
}
