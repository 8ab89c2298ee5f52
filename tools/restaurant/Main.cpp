#include "engine/storage/Files.h"
#include "tools/restaurant/Restaurant.h"

#include <cstdlib>
#include <filesystem>
#include <iostream>

namespace {
	int Explain() {
		std::cerr << "brindle_restaurant [--download] FOLDER ART OUTPUT\n"
					 "Packs the texts of a restaurant (content/restaurants/1-diner) for the game.\n"
					 "  ART         the folder with its packed atlases, atlas1 and upgrade1\n"
					 "  OUTPUT      where the game looks for RuntimeData\n"
					 "  --download  makes a folder Restaurant_1 in OUTPUT, with its art, for players who download it\n";
		return 2;
	}
}

int main(int count, char** arguments) {
	bool isForDownload = count > 1 && arguments[1] == std::string("--download");
	if (isForDownload) {
		arguments++;
		count--;
	}
	if (count != 4) {
		return Explain();
	}
	std::string folder = std::filesystem::absolute(arguments[1]).lexically_normal();
	try {
		Restaurant restaurant(std::atoi(Files::Name(folder).c_str()), arguments[2], folder + "/skeletons");
		for (const std::string& file : Files::ListFiles(folder)) {
			restaurant.Read(folder + "/" + file);
		}
		if (isForDownload) {
			restaurant.WriteForDownload(arguments[3]);
		} else {
			restaurant.Write(std::string(arguments[3]) + "/RuntimeData/Downloaded");
		}
		return 0;
	} catch (const std::exception& error) {
		std::cerr << error.what() << "\n";
		return 1;
	}
}
