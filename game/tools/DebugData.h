#pragma once

#include "engine/core/Object.h"

namespace QuillBarrow {
	// Which touch rule of the kitchen to watch, for a file of its own. Hero has such fields now, and there never is a file.
	class DebugData : public Object {
	public:
		static constexpr const char* FILE_NAME = "DebugGameplayDataFile";
		static DebugData* Instance() { return nullptr; }

		int interactToChangeStateIndex = -1;
	};
}
