#include "game/foundation/Utilities.Logs.h"

namespace QuillBarrow {
	void Utilities::WriteLog(LogKind kind, const char* color, const std::vector<std::string>& items) {
		std::string text = Strings::Join(items, LOG_SEPARATOR);
		::Log::Write(kind, color ? "<color=" + std::string(color) + ">" + text + "</color>" : text);
	}

	void Utilities::WarningDone(const std::string& title) {
		::Log::Info("<color=green><b>Done " + title + "!</b></color>");
	}
}
