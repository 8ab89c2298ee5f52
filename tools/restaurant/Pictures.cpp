#include "tools/restaurant/Pictures.h"

#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "tools/restaurant/Line.h"

void Pictures::Read(const std::string& folder, const std::string& atlas) {
	std::string file = folder + "/" + atlas + ".json";
	for (const auto& [sprite, place] : Json::Parse(Files::ReadText(file), file)["sprites"].Members()) {
		size_t sign = sprite.find('#');
		Picture& picture = pictures[sprite.substr(0, sign)];
		picture.atlas = atlas;
		picture.looks += sign != std::string::npos;
		picture.size = {place["size"][0].Float(), place["size"][1].Float()};
	}
}

const Pictures::Picture& Pictures::Find(const Line& line, const std::string& name) const {
	auto found = pictures.find(name);
	if (found == pictures.end()) {
		line.Fail("there is no picture " + name);
	}
	return found->second;
}
