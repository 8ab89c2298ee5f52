#include "tools/restaurant/Levels.h"

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/level/LevelGoals.h"

#include <algorithm>

using Gameplay::GameplayDataRow;
using Gameplay::MenuDataRow;
using Gameplay::MenuDataStructure;

namespace {
	// "Burger+Fries*3": how often, and what.
	struct Wish {
		std::vector<std::string> dishes;
		int count = 1;
	};

	Wish ReadWish(const Line& line, const std::string& text) {
		size_t star = text.find('*');
		auto count = star == std::string::npos ? std::optional(1) : ParseInt(text.substr(star + 1));
		if (!count || *count < 1) {
			line.Fail("\"" + text + "\" needs a number behind its *");
		}
		return {Strings::Split(text.substr(0, star), "+"), *count};
	}

	size_t FindDish(const Line& line, const MenuDataStructure& menu, const std::string& dish) {
		auto found = std::ranges::find(menu.items, dish, &MenuDataItem::id);
		if (found == menu.items.end()) {
			line.Fail("the menu has no " + dish);
		}
		return size_t(found - menu.items.begin());
	}

	size_t FindOrder(const Line& line, const MenuDataStructure& menu, const std::vector<std::string>& dishes) {
		for (size_t i = 0; i < menu.idsList.size(); i++) {
			if (std::ranges::is_permutation(menu.idsList[i].items, dishes)) {
				return i;
			}
		}
		line.Fail("the menu has no order " + Strings::Join(dishes, " "));
	}

	int FindGoal(const Line& line, std::vector<MODE_GAMEPLAY> modes) {
		const auto& all = LevelGoals::GetAll();
		for (size_t i = 0; i < all.size(); i++) {
			if (std::ranges::is_permutation(all[i], modes)) {
				return int(i) + 1;
			}
		}
		line.Fail("these goals can't stand together");
	}

	void ReadGoal(Line& line, GameplayDataRow& row) {
		using enum MODE_GAMEPLAY;
		std::vector<MODE_GAMEPLAY> modes;
		const std::pair<const char*, MODE_GAMEPLAY> goals[] = {{"coins", COIN}, {"dishes", SERVED_FOOD}, {"likes", LIKE}, {"served", SERVED_CUSTOMERS}, {"rush", RUSH_HOUR}};
		for (auto [key, mode] : goals) {
			if (line.HasKey(key)) {
				row.winScore = int(line.GetNumber(key, 0));
				modes.push_back(mode);
			}
		}
		if (modes.size() != 1) {
			line.Fail("a stage has one goal: coins, dishes, likes, served or rush");
		}
		row.timeLevel = int(line.GetNumber("clock", 0));
		if (row.timeLevel > 0) {
			modes.push_back(TIME);
		}
		const std::pair<const char*, MODE_GAMEPLAY> conditions[] = {{"noleave", CUSTOMER_NO_LEAVES}, {"noburn", NO_BURNT}, {"notrash", NO_TRASH}};
		for (auto [word, mode] : conditions) {
			if (line.HasWord(word)) {
				modes.push_back(mode);
			}
		}
		row.isFinish = FindGoal(line, modes);
	}

	// With a clock guests come until it stops, and choose from the menu; otherwise each order is told.
	void ReadOrders(Line& line, const MenuDataStructure& menu, DataRow& stage) {
		stage.menu.itemsDatas.assign(menu.items.size(), {{0}});
		stage.menu.idsListDatas.assign(menu.idsList.size(), 0);
		bool hasClock = stage.gameplay.timeLevel > 0;
		stage.menu.numOT3 = hasClock ? int(line.GetNumber("triples", 0)) : -2;
		for (const std::string& text : line.GetList(hasClock ? "menu" : "guests")) {
			Wish wish = ReadWish(line, text);
			for (const std::string& dish : wish.dishes) {
				stage.menu.itemsDatas[FindDish(line, menu, dish)].items[0] += wish.count;
			}
			if (!hasClock) {
				stage.menu.idsListDatas[FindOrder(line, menu, wish.dishes)] += wish.count;
				stage.gameplay.numCus += wish.count;
			}
		}
		if (!hasClock && stage.gameplay.numCus == 0) {
			line.Fail("nobody comes: guests= is missing");
		}
	}

	DataRow ReadStage(Line& line, const MenuDataStructure& menu) {
		DataRow stage;
		GameplayDataRow& row = stage.gameplay;
		ReadGoal(line, row);
		ReadOrders(line, menu, stage);
		row.hardLvl = int(line.GetNumber("hard", 0));
		row.timeInit = line.GetNumber("every", 5);
		row.timeCusWait = int(line.GetNumber("patience", 40));
		row.timeBar = 100;
		row.refillOrder = int(line.GetNumber("refill", -1));
		row.convertCoinRatio = int(line.GetNumber("worth", 12));
		row.delayFirstCus = line.GetNumber("first", 0);
		row.isKey = line.HasWord("key");
		line.Finish();
		return stage;
	}
}

LevelData Levels::ReadLevel(Line& line, const MenuDataStructure& menu) {
	LevelData level;
	for (Line& below : line.below) {
		if (below.kind != "stage") {
			below.Fail("a level has only stages");
		}
		level.classes.push_back(ReadStage(below, menu));
	}
	if (level.classes.empty()) {
		line.Fail("a level needs a stage");
	}
	auto hasKey = [](const DataRow& stage) { return stage.gameplay.IsKey(); };
	auto keys = std::ranges::count_if(level.classes, hasKey);
	if (keys > 1) {
		line.Fail("a level has one key");
	}
	if (keys == 0) {
		level.classes.front().gameplay.isKey = 1; // a new level won is a key to the next restaurant
	}
	return level;
}

DataFileEndless Levels::ReadEndless(Line& line) {
	DataFileEndless file;
	for (Line& below : line.below) {
		if (below.kind != "step") {
			below.Fail("a level without end has only steps");
		}
		Gameplay::GameplayDataRowEndless row{.Level = int(file.rows.size()) + 1};
		row.Goal = int(below.GetNumber("coins", 0));
		row.TimeInitCus = int(below.GetNumber("every", 5));
		row.TimeBar = int(below.GetNumber("patience", 40));
		row.TimeBurn = int(below.GetNumber("burn", 12));
		row.RefillOrder = int(below.GetNumber("refill", 100));
		if (row.Goal <= (file.rows.empty() ? 0 : file.rows.back().gameplay.Goal)) {
			below.Fail("coins= counts all coins since the level began, so each step needs more");
		}
		below.Finish();
		file.rows.push_back({row});
	}
	if (file.rows.empty()) {
		line.Fail("it needs a step");
	}
	return file;
}
