#include "game/foundation/CheatManager.h"

#include "engine/storage/Files.h"
#include "engine/ui/DevDraw.h"
#include "engine/ui/UICamera.h"
#include "game/foundation/Utilities.Files.h"
#include "game/tools/Utilities.Aids.h"

namespace QuillBarrow {
	REGISTER(CheatManager)

	// --- asking ---

	bool CheatManager::IsActive(CHEAT_TAG tag) {
		auto found = data.find(tag);
		return found != data.end() && found->second.active;
	}

	float CheatManager::GetValue(CHEAT_TAG tag, float normal) {
		return IsActive(tag) ? data[tag].floatValue : normal;
	}

	int CheatManager::GetValue(CHEAT_TAG tag, int normal) {
		return IsActive(tag) ? int(data[tag].floatValue) : normal;
	}

	std::string CheatManager::GetValue(CHEAT_TAG tag, const std::string& normal) {
		return IsActive(tag) ? data[tag].stringValue : normal;
	}

	// --- the file ---

	std::string CheatManager::GetFolderPath(bool withSeparator) {
		return withSeparator ? Files::Data() + "/" : Files::Data();
	}

	std::string CheatManager::Filepath() {
		return GetFolderPath(true) + CHEAT_FILE_NAME;
	}

	std::optional<std::string> CheatManager::ReadCheatFile() {
		return Utilities::IsDebugDevice() ? Utilities::ReadAllTextSafe(Filepath()) : std::nullopt;
	}

	void CheatManager::Load() {
		data.clear();
		std::optional<std::string> text = ReadCheatFile();
		if (text && !text->empty()) {
			for (const Cheat& cheat : Utilities::SafeJsonDeserializeObject<std::vector<Cheat>>(*text).value_or(std::vector<Cheat>())) {
				data[cheat.tag] = cheat.value;
			}
		}
		activated = !data.empty();
		for (int tag = 0; tag <= int(CHEAT_TAG::_COUNT); tag++) {
			data.try_emplace(CHEAT_TAG(tag), CheatValue{.active = false});
		}
	}

	// --- its life ---

	void CheatManager::OnCreate() {
		Base::OnCreate();
		if (IsRegistered()) {
			Load();
		}
	}

	void CheatManager::OnEnable() {
		DevDraw::onDraw.Add(this, &CheatManager::Draw);
	}

	void CheatManager::OnDisable() {
		DevDraw::onDraw.Remove(this, &CheatManager::Draw);
	}

	void CheatManager::Draw() {
		if (activated) {
			const Vector2 screen = UICamera::GetScreenSize();
			DevDraw::Style style;
			style.background.a = 0;
			style.isCentered = false;
			DevDraw::Box({screen.x - 35, screen.y - 30, 100, 100}, CHEAT_TEXT, style);
		}
	}
}
