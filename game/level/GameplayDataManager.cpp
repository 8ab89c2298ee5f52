#include "game/level/GameplayDataManager.h"

#include "game/data/APIItemMapSupport.h"
#include "game/data/APILevelSupport.h"
#include "game/foundation/ExceptionMan.h"
#include "game/foundation/Utilities.Files.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/LevelFaults.h"
#include "game/level/LevelFile.h"
#include "game/level/TovixUtilities.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/level/testers/DebugGo.h"

#include <algorithm>

using GlobalQuills::ExceptionMan::GetException;
namespace Utilities = QuillBarrow::Utilities;

namespace Gameplay {
	namespace {
		// Testers see on their panel which file is wrong.
		template <class Record>
		std::shared_ptr<const Record> Read(const LevelFile& file, bool (*isWhole)(const Record& record) = [](const Record&) { return true; }) {
			std::optional<std::string> text = file.ReadText();
			if (!text) {
				const std::string fault = (file.isBuiltIn ? "GameplayDataManager - File not found (r): " : "GameplayDataManager - File not found: ") + file.GetPath();
				LevelFaults::show(fault);
				throw GetException(fault);
			}
			std::string error;
			auto record = Utilities::SafeJsonDeserializeObject<Record>(*text, [&error](const std::string& failure) { error = failure; });
			if (!record || !isWhole(*record)) {
				LevelFaults::Raise("Load file error: " + file.GetPath() + ", error: " + error);
			}
			return std::make_shared<const Record>(std::move(*record));
		}

		LevelFile FindFile(int rest, bool isEndless) {
			return LevelFile::Of(rest, isEndless ? TovixUtilities::DATA_FILE_ENDLESS_FILENAME : TovixUtilities::DATA_FILE_FILENAME);
		}

		// The levels can be played without it.
		std::optional<DataFileVersion> ReadVersion(int rest) {
			std::optional<std::string> text = LevelFile::Of(rest, TovixUtilities::DATA_FILE_VERSION_FILENAME).ReadText();
			if (!text || text->empty()) {
				return std::nullopt;
			}
			return Utilities::SafeJsonDeserializeObject<DataFileVersion>(*text, [](const std::string& error) {
				Log::Error("error parse data file version : " + error);
			});
		}
	}

	GameplayDataManager::Stuffs::Stuffs(const MenuDataStructure& structure) {
		for (const MenuDataItem& item : structure.items) {
			if (item.serveNames.size() == 1) {
				defaultServeNames[item.id] = item.serveNames[0];
			}
		}
	}

	const std::string& GameplayDataManager::Stuffs::GetDefaultName(const std::string& id) const {
		auto name = defaultServeNames.find(id);
		if (name == defaultServeNames.end()) {
			throw Error("GetDefaultName, not found id: " + id);
		}
		return name->second;
	}

	// --- files ---

	bool GameplayDataManager::CheckAndLoad(int rest) {
		return Load(rest, GameplayManager::IsEndless);
	}

	bool GameplayDataManager::Load(int rest, bool isEndless) {
		if (rest < 1) {
			throw GetException("Param: " + ToText(rest));
		}
		Stuffs& stuff = GetStuffs(rest);
		if (isEndless ? stuff.dataFileEndless != nullptr : stuff.dataFile != nullptr) {
			return true;
		}
		const LevelFile file = FindFile(rest, isEndless);
		if (isEndless) {
			stuff.dataFileEndless = Read<DataFileEndless>(file, [](const DataFileEndless& steps) { return !steps.rows.empty(); });
			UpdateTimeBurnInEndless(nullptr, nullptr);
		} else {
			stuff.dataFile = Read<DataFile>(file);
		}
		stuff.dataVersion = ReadVersion(rest);
		return true;
	}

	std::string GameplayDataManager::Filepath(int rest) const {
		return FindFile(rest, GameplayManager::IsEndless).GetPath();
	}

	GameplayDataManager::Stuffs& GameplayDataManager::GetStuffs(int rest) {
		auto found = stuffs.find(rest);
		if (found == stuffs.end()) {
			found = stuffs.emplace(rest, Stuffs(ConfigsManager::Instance()->GetRestConfig(rest).menuDataStructure)).first;
		}
		return found->second;
	}

	bool GameplayDataManager::ResetAndLoad(int rest) {
		auto found = stuffs.find(rest);
		if (found != stuffs.end()) {
			found->second.dataFile = nullptr;
			found->second.dataFileEndless = nullptr;
		}
		return CheckAndLoad(rest);
	}

	void GameplayDataManager::Dispose(int rest) {
		TovixUtilities::DisposeDictionary(stuffs, rest);
	}

	std::string GameplayDataManager::GetGamePlayDBVersion() const {
		auto found = stuffs.find(GameplayManager::CurrentRestaurant);
		if (found == stuffs.end()) {
			return {};
		}
		const Stuffs& stuff = found->second;
		if (stuff.dataVersion && !stuff.dataVersion->dbVersion.empty()) {
			return stuff.dataVersion->dbVersion;
		}
		return stuff.dataFile ? stuff.dataFile->dbVersion : std::string();
	}

	// --- rows ---

	const DataRow* GameplayDataManager::FindRow(int restaurant, int level, int theClass, bool isReplay) {
		auto found = stuffs.find(restaurant);
		if (found == stuffs.end() || !found->second.dataFile) {
			return nullptr;
		}
		const DataFile& file = *found->second.dataFile;
		const std::vector<LevelData>& levels = isReplay ? file.levels_replay : file.levels;
		if (level < 1 || level > int(levels.size())) {
			return nullptr;
		}
		const std::vector<DataRow>& classes = levels[level - 1].classes;
		return theClass < 1 || theClass > int(classes.size()) ? nullptr : &classes[theClass - 1];
	}

	const DataRow* GameplayDataManager::GetDataRow(int restaurant, int level, int theClass) {
		Load(restaurant, false);
		return FindRow(restaurant, level, theClass);
	}

	const DataRow* GameplayDataManager::GetDataRowReplay(int restaurant, int level, int theClass) {
		Load(restaurant, false);
		return FindRow(restaurant, level, theClass, true);
	}

	const GameplayDataRow* GameplayDataManager::GetGameplayData(int restaurant, int level, int theClass) {
		const DataRow* row = GetDataRow(restaurant, level, theClass);
		return row ? &row->gameplay : nullptr;
	}

	const GameplayDataRow* GameplayDataManager::GetGameplayDataReplay(int restaurant, int level, int theClass) {
		const DataRow* row = GetDataRowReplay(restaurant, level, theClass);
		return row ? &row->gameplay : nullptr;
	}

	const MenuDataRow* GameplayDataManager::GetMenuDataRow(int restId, int level, int tier) const {
		const DataRow* row = FindRow(restId, level, tier);
		return row ? &row->menu : nullptr;
	}

	const MenuDataRow* GameplayDataManager::GetCurrentMenuDataRowReplay(int restaurant, int level, int theClass) const {
		const DataRow* row = FindRow(restaurant, level, theClass, true);
		return row ? &row->menu : nullptr;
	}

	int GameplayDataManager::GetCustomerNumber(int restaurant, int level, int theClass) {
		const DataRow* row = GetDataRow(restaurant, level, theClass);
		return row ? GetCustomerNumber(row->menu) : -1;
	}

	void GameplayDataManager::FindLevelMode(int rest, MODE_GAMEPLAY mode) const {
		auto found = stuffs.find(rest);
		if (!DebugGo::IsInstanced() || found == stuffs.end() || !found->second.dataFile) {
			return;
		}
		const std::vector<LevelData>& all = found->second.dataFile->levels;
		for (size_t level = 0; level < all.size(); level++) {
			for (size_t stage = 0; stage < all[level].classes.size(); stage++) {
				if (all[level].classes[stage].gameplay.IsMode(mode)) {
					Log::Info(Format("{0}: {1}", NameOf(mode), level + 1) + (stage > 0 ? ", class: " + ToText(stage + 1) : ""));
				}
			}
		}
	}

	// --- the stage being played ---

	void GameplayDataManager::SetUpStage(const GameplayDataRow* customRow) {
		NeedToKeepNumberOT3InLevelTime = false;
		if (GameplayManager::IsEndless && !customRow) {
			ChooseStep(GameplayManager::CurrentLevel);
			return;
		}
		ChooseRows(customRow);
		ValidateDB();
	}

	void GameplayDataManager::BeginNextStep() {
		ChooseStep(GameplayManager::CurrentLevel + 1);
	}

	void GameplayDataManager::ChooseStep(int step) {
		CheckAndLoad(GameplayManager::CurrentRestaurant);
		const std::vector<DataRowEndless>& rows = stuffs.at(GameplayManager::CurrentRestaurant).dataFileEndless->rows;
		GameplayManager::CurrentLevel = std::clamp(step, 1, int(rows.size()));
		SetCurrentRows({}, {}, rows[GameplayManager::CurrentLevel - 1].gameplay);
	}

	void GameplayDataManager::ChooseRows(const GameplayDataRow* customRow) {
		const int rest = GameplayManager::CurrentRestaurant;
		const int level = GameplayManager::CurrentLevel;
		const int stage = GameplayManager::CurrentClass;
		Load(rest, false);
		const DataRow* row = nullptr;
		// The same choice as in OpenReplayGoal, which has shown the goal.
		if (!customRow && APILevelSupport::IsLevelReplay() && APIItemMapSupport::IsUseNewDBReplay(rest)) {
			row = FindRow(rest, level, stage, true);
		}
		if (!row) {
			row = FindRow(rest, level, stage);
		}
		if (!row) {
			throw GetException("No such level in " + FindFile(rest, false).GetPath(), level, stage);
		}
		SetCurrentRows(customRow ? *customRow : row->gameplay, row->menu);
	}

	void GameplayDataManager::SetCurrentRows(std::optional<GameplayDataRow> gameplay, std::optional<MenuDataRow> menu, std::optional<GameplayDataRowEndless> endless) {
		currentGameplayDataRow = std::move(gameplay);
		currentMenuDataRow = std::move(menu);
		currentGameplayDataRowEndless = std::move(endless);
	}

	bool GameplayDataManager::HasNextEndlessLevel() const {
		auto found = stuffs.find(GameplayManager::CurrentRestaurant);
		return found != stuffs.end() && found->second.dataFileEndless && GameplayManager::CurrentLevel < int(found->second.dataFileEndless->rows.size());
	}

	int GameplayDataManager::GetTotalCusCurrentLevel() const {
		if (!currentGameplayDataRow || !currentMenuDataRow) {
			throw Error("TotalCusCurrentLevel can not get cus data null");
		}
		return currentGameplayDataRow->numCus >= 1 ? currentGameplayDataRow->numCus : currentMenuDataRow->TotalCusByOrdersColumn();
	}

	// Tells testers of levels that can't be played as they are meant.
	void GameplayDataManager::ValidateDB() const {
		if (!LevelFaults::AreWatched() || !currentGameplayDataRow) {
			return;
		}
		const GameplayDataRow& row = *currentGameplayDataRow;
		if (row.IsModeTime()) {
			if (row.timeLevel <= 0) {
				LevelFaults::Raise("This is a level by time but the time is 0!");
			}
		} else if (row.IsModeLike() && GetTotalCusCurrentLevel() < row.winScore) {
			LevelFaults::Raise(Format("Total cus of this level is {0}, but the goal is {1}!", GetTotalCusCurrentLevel(), row.winScore));
		} else if (row.timeLevel >= 1) {
			LevelFaults::Raise("This is NOT a level by time but the time is greather than 0!");
		}
	}

	void GameplayDataManager::UpdateTimeBurnInEndless(HierachyItem* item, QuillBarrow::SpineController* spineController) {
		auto found = stuffs.find(GameplayManager::CurrentRestaurant);
		if (found == stuffs.end() || !found->second.dataFileEndless) {
			return;
		}
		std::shared_ptr<const DataFileEndless> steps = found->second.dataFileEndless;
		ConfigsManager* configs = ConfigsManager::Instance();
		if (item) {
			configs->UpdateLevelsSpineTimescale_Endless(steps->rows, item, spineController);
			return;
		}
		const RestaurantController* kitchen = RestaurantController::Instance();
		const auto& items = configs->GetRestConfig().spineTimeScaleItems_Endless;
		if (!kitchen || !items) {
			return;
		}
		for (const SpineTimescaleByItem& one : *items) {
			if (!configs->UpdateLevelsSpineTimescale_Endless(steps->rows, kitchen->TryGetHierachyItem(one.itemName), spineController)) {
				return;
			}
		}
	}

	// --- nothing calls these yet ---

	void GameplayDataManager::OnSetupLevel(bool isNotNextEndlessLevel, const GameplayDataRow* customGameplayDataRow) {
		const bool isNextStep = GameplayManager::IsEndless && !isNotNextEndlessLevel && !customGameplayDataRow;
		isNextStep ? BeginNextStep() : SetUpStage(customGameplayDataRow);
	}

	void GameplayDataManager::SetDataFile(int rest, DataFile file) {
		GetStuffs(rest).dataFile = std::make_shared<const DataFile>(std::move(file));
	}

	void GameplayDataManager::SetDataFile(int rest, DataFileEndless file) {
		GetStuffs(rest).dataFileEndless = std::make_shared<const DataFileEndless>(std::move(file));
	}

	void GameplayDataManager::ClearStuffCache(int restId) {
		stuffs.erase(restId);
	}
}
