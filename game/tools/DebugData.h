#pragma once

#include "engine/core/Object.h"

namespace QuillBarrow {
	// Which touch rule of the kitchen to watch, as a file of its own would say. There is no such file: use Hero's fields.
	class DebugData : public Object {
	public:
		static constexpr const char* FILE_NAME = "DebugGameplayDataFile";
		static DebugData* Instance() { return nullptr; }

		int interactToChangeStateIndex = -1;
	};
}
