#pragma once

#include "engine/values/Vector.h"

#include <map>
#include <string>

class Line;

// The pictures of a restaurant: what the build has packed into its two atlases, and how large each is.
class Pictures {
public:
	struct Picture {
		std::string atlas;
		int looks = 0; // 2: there are "Grill#1" and "Grill#2", one for each upgrade. 0: only "Grill"
		Vector2 size;
	};

	// The folder holds the packed atlas and its list.
	void Read(const std::string& folder, const std::string& atlas);
	// Complains about the line when there is none of that name.
	const Picture& Find(const Line& line, const std::string& name) const;
	Vector2 GetSize(const std::string& name) const { return pictures.at(name).size; }

private:
	std::map<std::string, Picture> pictures;
};
