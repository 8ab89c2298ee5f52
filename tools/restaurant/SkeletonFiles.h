#pragma once

#include <memory>
#include <optional>
#include <string>

class SkeletonData;

// Where a restaurant's skeletons lie: in a folder of its own if players download it, or among the game's.
class SkeletonFiles {
public:
	explicit SkeletonFiles(std::string own = {}) : own(std::move(own)) {}

	// "Noodles/Pot". Null when it can't be used; the log says why.
	std::shared_ptr<const SkeletonData> Read(const std::string& name) const;
	// Copies it into a folder, with those that it builds on.
	void Copy(const std::string& name, const std::string& folder) const;

private:
	std::optional<std::string> ReadText(const std::string& name) const;

	std::string own;
};
