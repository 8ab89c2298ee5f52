#include "game/foundation/CheatManager.h"

namespace QuillBarrow {
	void CheatManager::SetValue(CHEAT_TAG tag, bool active) {
		data[tag].active = active;
		activated = activated || active;
	}

	void CheatManager::ActiveAndSetValue(CHEAT_TAG tag, int value) {
		SetValue(tag, true);
		data[tag].floatValue = float(value);
	}

	void CheatManager::SetValue(CHEAT_TAG tag, int& reference, int value) {
		SetValue(tag, value, [&reference, value] { reference = value; });
	}

	void CheatManager::SetValue(CHEAT_TAG tag, int value, const std::function<void()>& action) {
		if (IsActive(tag)) {
			data[tag].floatValue = float(value);
		} else {
			action();
		}
	}

	void CheatManager::SetValueAppend(CHEAT_TAG tag, int& reference, int value) {
		SetValueAppend(tag, value, [&reference, value] { reference += value; });
	}

	void CheatManager::SetValueAppend(CHEAT_TAG tag, int value, const std::function<void()>& action) {
		if (IsActive(tag)) {
			data[tag].floatValue += float(value);
		} else {
			action();
		}
	}
}
