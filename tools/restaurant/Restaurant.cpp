#include "tools/restaurant/Restaurant.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "tools/restaurant/Item.h"
#include "tools/restaurant/Lessons.h"
#include "tools/restaurant/Levels.h"

#include <algorithm>

namespace {
	constexpr Vector2 SKELETON_SIZE = {100, 100};  // for effects; it is drawn as large as it is
	constexpr Vector2 GUEST_SIZE = {340, 520};
	constexpr Vector2 LARGEST_ICON = {200, 150};   // in a cell of the upgrade screen
}

Restaurant::Restaurant(int number, const std::string& art)
	: number(number), art(art), atlas("atlas" + std::to_string(number)), upgradeAtlas("upgrade" + std::to_string(number)) {
	ReadPictures(art + "/" + atlas + ".json", atlas);
	ReadPictures(art + "/" + upgradeAtlas + ".json", upgradeAtlas);

	config.unlockEffectNoTut = true;
	config.spineTimeScaleItems_Endless.emplace();
}

void Restaurant::ReadPictures(const std::string& file, const std::string& atlas) {
	for (const auto& [sprite, place] : Json::Parse(Files::ReadText(file), file)["sprites"].Members()) {
		size_t sign = sprite.find('#');
		Picture& picture = pictures[sprite.substr(0, sign)];
		picture.atlas = atlas;
		picture.looks += sign != std::string::npos;
		picture.size = {place["size"][0].Float(), place["size"][1].Float()};
	}
}

const Restaurant::Picture& Restaurant::FindPicture(const Line& line, const std::string& name) const {
	auto found = pictures.find(name);
	if (found == pictures.end()) {
		line.Fail("there is no picture " + name);
	}
	return found->second;
}

void Restaurant::Read(const std::string& file) {
	std::string name = Files::Name(file);
	if (name.ends_with(".json")) {
		texts[name] = Files::ReadText(file);
		if (name == Lessons::FILE_NAME) {
			config.tutorialLevels = Lessons::FindLevels(texts[name]);
		}
		return;
	}
	for (Line& line : Line::Read(Files::ReadText(file), file)) {
		AddLine(line);
		line.Finish();
	}
}

void Restaurant::AddLine(Line& line) {
	if (line.kind == "layer") {
		layer = line.TakeName();
	} else if (line.kind == "item") {
		AddItem(line);
	} else if (line.kind == "jump") {
		config.launchEffectItems = line.TakeNames();
	} else if (line.kind == "upgrade") {
		AddUpgrade(line);
	} else if (line.kind == "dish") {
		AddDish(line);
	} else if (line.kind == "order") {
		config.menuDataStructure.idsList.push_back({line.TakeNames()});
	} else if (line.kind == "guests") {
		AddGuests(line);
	} else if (line.kind == "level") {
		AddLevel(line);
	} else {
		line.Fail("a restaurant has no \"" + line.kind + "\"");
	}
}

void Restaurant::AddItem(Line& line) {
	std::string name = line.TakeName();
	if (std::ranges::count(items.items, name, &ItemComponent::item) > 0) {
		line.Fail("there is another item " + name);
	}
	ResourceFilesData resource{.uniqueItemName = name};
	Vector2 size = SKELETON_SIZE;
	if (line.HasKey("skeleton")) {
		skeletons[name] = line.TakeText("skeleton");
	} else {
		resource.atlasSpriteName = line.TakeText("picture");
		const Picture& picture = FindPicture(line, resource.atlasSpriteName.empty() ? name : resource.atlasSpriteName);
		resource.atlasName = picture.atlas;
		resource.upgradesNumber = std::max(1, picture.looks);
		size = picture.size;
	}
	resources.items.push_back(resource);

	Item item(line, layer, size);
	items.items.push_back({name, ToJson(item.GetComponents())});
	if (auto gauges = item.GetGauges(); !gauges.empty()) {
		timers.list.push_back({name, gauges});
		config.spineTimeScaleItems.push_back({name, item.GetTimesFrom()});
		if (item.CanBurn()) {
			config.spineTimeScaleItems_Endless->push_back({name}); // there it burns sooner and sooner
		}
	}
}

void Restaurant::AddUpgrade(Line& line) {
	UpgradeData row;
	row.configName = row.name = line.TakeName();
	row.id = int(line.TakeNumber("id", 0));
	row.unlockAt = int(line.TakeNumber("from", 1));
	row.hide = line.TakeWord("hidden");
	row.tab = line.TakeWord("machine") ? UpgradeTab::Machine : UpgradeTab::Ingredient;
	for (const std::vector<float>& cell : line.TakePoints("cell", 2)) {
		row.row = int(cell[0]);
		row.col = int(cell[1]);
	}
	auto& rows = upgrades.datas ? *upgrades.datas : upgrades.datas.emplace();
	for (const std::string& other : line.TakeList("with")) {
		auto found = std::ranges::find(rows, other, &UpgradeData::configName);
		if (found == rows.end()) {
			line.Fail(other + " must come before the upgrade that takes it along");
		}
		row.targetIds.push_back(found->id);
	}

	std::string name = line.HasKey("picture") ? line.TakeText("picture") : row.configName;
	const Picture& picture = FindPicture(line, name);
	float scale = std::min({1.0f, LARGEST_ICON.x / picture.size.x, LARGEST_ICON.y / picture.size.y});
	row.iconWidth = std::round(picture.size.x * scale);
	row.iconHeight = std::round(picture.size.y * scale);

	struct Column {
		int UpgradeData::*field;
		std::vector<int> levels;
		int missing = 0;
	};
	Column columns[] = {
		{&UpgradeData::cookTime, line.TakeLevels("cook")},
		{&UpgradeData::burnTime, line.TakeLevels("burn")},
		{&UpgradeData::capacity, line.TakeLevels("places"), 1},
		{&UpgradeData::foodPrice, line.TakeLevels("price")},
		{&UpgradeData::costCoin, line.TakeLevels("coins")},
		{&UpgradeData::costGem, line.TakeLevels("gems")},
		{&UpgradeData::waittingTime, line.TakeLevels("wait")},
		{&UpgradeData::recommend, line.TakeLevels("recommend")},
	};
	int count = int(std::ranges::max(columns, {}, [](const Column& column) { return column.levels.size(); }).levels.size());
	for (int level = 1; level <= count; level++) {
		row.level = level;
		row.image = picture.looks > 0 ? Format("{0}#{1}", name, std::min(level, picture.looks)) : name;
		for (const Column& column : columns) {
			row.*column.field = column.levels.empty() ? column.missing : column.levels[std::min(size_t(level), column.levels.size()) - 1];
		}
		rows.push_back(row);
	}
}

void Restaurant::AddDish(Line& line) {
	std::string name = line.TakeName();
	FindPicture(line, name);
	config.hasMenu = true;
	config.menuDataStructure.items.push_back({name, {name}});
	ServeItemIngredients& ingredients = config.serveItemIngredients.emplace_back();
	ingredients.serveItemName = name;
	ingredients.toppingsNumber = int(line.TakeNumber("toppings", 0));
	for (const std::string& upgrade : line.TakeList("made")) {
		ingredients.upgradeNames.push_back({upgrade});
	}
}

void Restaurant::AddGuests(Line& line) {
	std::vector<std::vector<float>> counter = line.TakePoints("at", 2);
	if (counter.empty()) {
		line.Fail("guests need places at the counter: at= is missing");
	}
	guests.validPositionCount = int(counter.size());
	guests.useNewPos = 1;
	for (const std::string& name : line.TakeNames()) {
		// Whoever has no place of his own at the counter takes a free one.
		const std::vector<float>& place = counter[std::min(guests.customerItemDataList_s.size(), counter.size() - 1)];
		QuillBarrow::RectTransformData rect = MakeRect(place[0], place[1], GUEST_SIZE);
		rect.pivot.y = 0;
		guests.customerItemDataList_s.push_back({name, rect});
	}
}

void Restaurant::AddLevel(Line& line) {
	size_t next = levels.size() + 1;
	if (line.TakeName() != std::to_string(next)) {
		line.Fail(Format("level {0} comes next", next));
	}
	levels.push_back(line); // read when the menu is known
}

// Nobody can serve what is made of something that arrives later.
void Restaurant::CheckOrders(const Line& stage, const Gameplay::MenuDataRow& ordered, int level) const {
	for (size_t i = 0; i < config.serveItemIngredients.size(); i++) {
		const ServeItemIngredients& dish = config.serveItemIngredients[i];
		for (const UpgradeData& row : upgrades.datas.value_or(std::vector<UpgradeData>())) {
			bool isNeeded = std::ranges::count(dish.upgradeNames, row.configName, &UpgradeNameForFoodIngredient::upgradeName) > 0;
			if (isNeeded && row.unlockAt > level && ordered.itemsDatas[i].items[0] > 0) {
				stage.Fail(Format("{0} can't be made yet: {1} arrives in level {2}", dish.serveItemName, row.configName, row.unlockAt));
			}
		}
	}
}

std::map<std::string, std::string> Restaurant::MakeTables() {
	DataFile levelFile;
	for (Line& line : levels) {
		const LevelData& level = levelFile.levels.emplace_back(Levels::ReadLevel(line, config.menuDataStructure));
		for (size_t stage = 0; stage < level.classes.size(); stage++) {
			CheckOrders(line.below[stage], level.classes[stage].menu, int(levelFile.levels.size()));
		}
	}
	std::map<std::string, std::string> tables;
	tables["Restaurant.json"] = ToJson(resources);
	tables["Items.json"] = ToJson(items);
	tables["Timer.json"] = ToJson(timers);
	tables["GameplayConfigs.json"] = ToJson(config);
	tables["Customers.json"] = ToJson(guests);
	tables["DataFile.json"] = ToJson(levelFile);
	tables["upgrade_config.json"] = ToJson(upgrades);
	return tables;
}

void Restaurant::AddOtherFiles(std::map<std::string, std::string>& files) const {
	for (const auto& [name, text] : texts) {
		if (!files.emplace(name, text).second) {
			throw Error(name + " is made from the restaurant's texts, so its folder can't hold another one");
		}
	}
}

// What flies to the guest and is seen in the bubble.
std::map<std::string, std::string> Restaurant::MakeDishes() const {
	std::map<std::string, std::string> dishes;
	for (const ServeItemIngredients& dish : config.serveItemIngredients) {
		const std::string& name = dish.serveItemName;
		Vector2 size = pictures.at(name).size;
		dishes[name + ".txt"] = Format("{0} size={1},{2} +LoadFoodSupport imgFood=[@{0}]\n"
									   "\t{0} size={1},{2} +Image sprite={3}/{0} tappable=false\n",
			name, size.x, size.y, atlas);
	}
	if (config.hasMenu) {
		dishes["MenuEmpty.txt"] = MakeRecipes();
	}
	return dishes;
}

// What adds to the price of a dish is an ingredient. The plate isn't.
std::vector<UpgradeData> Restaurant::FindIngredients(const ServeItemIngredients& dish) const {
	std::vector<UpgradeData> found;
	for (const auto& upgrade : dish.upgradeNames) {
		for (const UpgradeData& row : upgrades.datas.value_or(std::vector<UpgradeData>())) {
			if (row.configName == upgrade.upgradeName && row.level == 1 && row.foodPrice > 0) {
				found.push_back(row);
			}
		}
	}
	return found;
}

// The card that shows what each dish is made of, in two columns that fill row by row. The game puts in the pictures by the objects' names.
std::string Restaurant::MakeRecipes() const {
	constexpr int CELL = 112, SIGN = 40, COLUMN = 5 * CELL + 4 * SIGN, ROW = 128, MARGIN = 56;
	const auto& dishes = config.serveItemIngredients;
	std::string items;
	std::string recipes;
	for (int i = 0; i < int(dishes.size()); i++) {
		const std::string& name = dishes[i].serveItemName;
		int level = 1;
		int count = 0;
		std::string cells;
		auto addCell = [&](const std::string& sign, const std::string& picture) {
			int x = CELL / 2 + count * (CELL + SIGN);
			if (!sign.empty()) {
				cells += Format("\t\tsign{0} anchor=left at={1},0\n\t\t\t{2} size=32,32 +Image tappable=false\n", count, x - (CELL + SIGN) / 2, sign);
			}
			cells += Format("\t\tcell{0} anchor=left at={1},0\n\t\t\tMenuItemBG size=108,108 +Image tappable=false\n"
							"\t\t\t\t\"{2}\" size=92,92 +Image keepAspect=true tappable=false\n", count, x, picture);
			count++;
		};
		for (const UpgradeData& ingredient : FindIngredients(dishes[i])) {
			addCell(count > 0 ? "MenuPlusIcon" : "", ingredient.image);
			level = std::max(level, ingredient.unlockAt);
		}
		addCell(count > 0 ? "MenuEqualIcon" : "", name);
		items += Format("{{canvasGroup=@recipe{0} level={1} stage=1}} ", name, level);
		recipes += Format("\trecipe{0} anchor=topLeft pivot=0,1 at={1},{2} size={3},{4} +CanvasGroup\n{5}", name, MARGIN + i % 2 * (COLUMN + MARGIN),
			-MARGIN - i / 2 * ROW, count * (CELL + SIGN) - SIGN, CELL, cells);
	}
	return Format("MenuEmpty size=900,600 +Image +Gameplay.UIMenuParams margin={0} items=[{1}]\n{2}", MARGIN, items, recipes);
}

std::map<std::string, std::string> Restaurant::MakeMovingItems(const std::string& skeletonFolder) const {
	std::map<std::string, std::string> moving;
	for (const auto& [name, skeleton] : skeletons) {
		moving[name + ".txt"] = Format("{0} +SkeletonView data={1}{2} atlas={3} tappable=false\n", name, skeletonFolder, skeleton, atlas);
	}
	return moving;
}

void Restaurant::WriteAll(const std::string& folder, const std::map<std::string, std::string>& texts) {
	Files::MakeFolder(folder);
	for (const auto& [file, text] : texts) {
		Files::Write(folder + "/" + file, text);
	}
}

void Restaurant::Write(const std::string& output) {
	for (ResourceFilesData& resource : resources.items) {
		resource.spineBundleName = resource.IsSpine() ? "Kitchen" : "";
	}
	std::map<std::string, std::string> files = MakeTables();
	files["Kitchen-bundle.json"] = Json::Object({{"dir", "Kitchen"}}).ToText();
	files[atlas + "-bundle.json"] = Json::Object({{"dir", "Dishes"}, {"content", Json::List({"art/" + atlas})}}).ToText();
	files[upgradeAtlas + "-bundle.json"] = Json::Object({{"content", Json::List({"art/" + upgradeAtlas})}}).ToText();
	AddOtherFiles(files);

	std::string name = Format("Restaurant_{0}", number);
	std::string folder = output + "/Restaurant/" + name;
	Files::DeleteFolder(folder);
	WriteAll(folder, files);
	WriteAll(folder + "/Kitchen", MakeMovingItems(""));
	WriteAll(folder + "/Dishes", MakeDishes());
	// Players who began with the new prices look for them elsewhere. Both have the same.
	WriteAll(output + "/RestaurantV2/" + name, {{"upgrade_config.json", files["upgrade_config.json"]}});
}
