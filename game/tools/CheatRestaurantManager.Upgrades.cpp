#include "game/level/testers/CheatRestaurantManager.h"

#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/ui/Text.h"
#include "engine/values/Format.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUpgrade.h"
#include "game/data/DataUtils.h"
#include "game/data/EncryptUtils.h"
#include "game/data/TableUpgrade.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"
#include "game/tools/TovixCheatManager.h"
#include "game/upgrades/UpgradeUtils.h"

#include <algorithm>
#include <set>

// --- upgrades as players have them at a level ---

void CheatRestaurantManager::LoadUpgradeCheat(int idRest, int level, int tier, int numberpgradeAdd, bool replayLevel) {
	Gameplay::TovixCheatManager* canvas = Gameplay::TovixCheatManager::Instance();
	if (canvas && canvas->cheatRes) {
		canvas->cheatRes->ApplyUpgradeCheat(idRest, level, tier, numberpgradeAdd, replayLevel);
	}
}

std::optional<ItemLevelUpgradeCheat> CheatRestaurantManager::FindUpgradeCheat(int level, int tier, bool replayLevel) {
	auto isMeant = [=](const ItemLevelUpgradeCheat& row) { return row.idlevel == level && row.tier == tier; };
	auto found = std::ranges::find_if(listItemLevelCheat, isMeant);
	if (found != listItemLevelCheat.end()) {
		return *found;
	}
	if (!replayLevel) {
		txtLog2->SetText(Format(" Config upgrade Cheat level {0} empty", level));
		return std::nullopt;
	}
	auto isBefore = [](const ItemLevelUpgradeCheat& a, const ItemLevelUpgradeCheat& b) { return std::pair(a.idlevel, a.tier) < std::pair(b.idlevel, b.tier); };
	auto last = std::ranges::max_element(listItemLevelCheat, isBefore);
	if (last == listItemLevelCheat.end()) {
		return std::nullopt;
	}
	txtLog2->SetText(Format(" Config upgrade Cheat level {0}|{1}", last->idlevel, last->tier));
	return *last;
}

// Rows with equal numbers come in the order that these exchanges leave, as in the designers' own table. A usual sort gives another.
static void SortByRecommendation(std::vector<const UpgradeData*>& rows) {
	for (size_t i = 0; i + 1 < rows.size(); i++) {
		for (size_t j = i + 1; j < rows.size(); j++) {
			if (rows[j]->recommend < rows[i]->recommend) {
				std::swap(rows[i], rows[j]);
			}
		}
	}
}

static void SetUpgrade(int restaurant, const UpgradeData& row, int level) {
	std::shared_ptr<DataRestaurant> data = DataManager::Instance()->GetDataRes(restaurant);
	ModelUpgradeData record = data->dataUpgrade->GetUpgradeData(row.id);
	record.claimdv = 1;
	record.lvl = level;
	data->dataUpgrade->SaveUpgradeData(record);
}

// Gives the player the first recommended upgrades that are open by that level, as many as count says, and no others.
static void SetUpgrades(int restaurant, const std::vector<UpgradeData>& table, int level, int count) {
	std::vector<const UpgradeData*> recommended;
	std::vector<const UpgradeData*> others;
	for (const UpgradeData& row : table) {
		(row.recommend >= 1 ? recommended : others).push_back(&row);
	}
	SortByRecommendation(recommended);
	const int passed = DataManager::Instance()->GetRestaurantLevels(restaurant);
	std::set<int> upgraded;
	int applied = 0;
	auto show = [restaurant](const UpgradeData& row) { Gameplay::RestaurantUpgradeManager::Instance()->UpgradeItem(restaurant, row.configName); };
	for (const UpgradeData* row : recommended) {
		if (applied < count && (row->unlockAt <= level || row->unlockAt <= passed)) {
			SetUpgrade(restaurant, *row, row->level);
			upgraded.insert(row->id);
			applied++;
		} else if (!upgraded.contains(row->id)) {
			SetUpgrade(restaurant, *row, 1);
		}
		show(*row);
	}
	for (const UpgradeData* row : others) {
		if (!upgraded.contains(row->id)) {
			SetUpgrade(restaurant, *row, 1);
		}
		show(*row);
	}
}

void CheatRestaurantManager::ApplyUpgradeCheat(int idRest, int level, int tier, int more, bool replayLevel) {
	if (!DataUtils::HasKey(KeyUpgradeCheat + std::to_string(idRest))) {
		return;
	}
	txtLog2->SetText(" ");
	const std::string path = GetFolder(idRest) + UPGRADE_CHEAT_FILE;
	if (level == 0 || tier == 0 || !Files::Exists(path)) {
		return;
	}
	if (idRest != idResChooseUpgradeCheat || listItemLevelCheat.empty()) {
		auto rows = Json::Read<std::vector<ItemLevelUpgradeCheat>>(EncryptUtils::DecryptStringDefault(Files::ReadText(path)), path);
		listItemLevelCheat = std::move(rows).value_or(std::vector<ItemLevelUpgradeCheat>());
		idResChooseUpgradeCheat = idRest;
	}
	std::optional<ItemLevelUpgradeCheat> row = FindUpgradeCheat(level, tier, replayLevel);
	const std::vector<UpgradeData>* table = TableUpgrade::GetAllUpgradeDataByResId(idRest);
	if (!row || !table || table->empty()) {
		return;
	}
	const int count = more + row->upgrade;
	SetUpgrades(idRest, *table, level, count);
	txtLog2->SetText(Format(" Config upgrade Cheat {0} level {1} tier {2} have {3} recomend", nameResChoose, level, tier, count));
}

// --- the buttons ---

void CheatRestaurantManager::ClickBtnAddUpgrade() {
	numberAd++;
	txtLog1->SetText(" add 1 level upgrade ");
	LoadUpgradeCheat(idResChoose, levelChoose, tierChoose, numberAd, false);
}

void CheatRestaurantManager::ClickBtnSubUpgrade() {
	numberAd--;
	txtLog1->SetText(" sub 1 level upgrade ");
	LoadUpgradeCheat(idResChoose, levelChoose, tierChoose, numberAd, false);
}

void CheatRestaurantManager::ResSetAllUpgrade() {
	const std::vector<UpgradeData>* table = TableUpgrade::GetAllUpgradeDataByResId(idResChoose);
	if (!table || table->empty()) {
		return;
	}
	for (const UpgradeData& row : *table) {
		SetUpgrade(idResChoose, row, 1);
		Gameplay::RestaurantUpgradeManager::Instance()->UpgradeItem(idResChoose, row.configName);
	}
	Tell("  ", "Reset All upgrade " + nameResChoose + " done");
	numberAd = 0;
	DataUtils::DeleteKey(KeyUpgradeCheat + std::to_string(idResChoose));
}

void CheatRestaurantManager::OnClickForceUpgradeItems() {
	txtLog2->SetText("");
	if (!HasFile(idResChoose, TableUpgrade::UPGRADE_CONFIG_FILE_NAME)) {
		txtLog2->SetText("Need Download  " + nameResChoose + " before download file config");
		AskForDownload();
		return;
	}
	UpgradeUtils::ForceUpgradeRestId(idResChoose);
	txtLog1->SetText("Force Upgrade " + nameResChoose + " COMPLETED");
}
