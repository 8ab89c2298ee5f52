#include "game/tools/authoring/Packers.h"

#include "game/foundation/Utilities.Files.h"
#include "game/level/TovixUtilities.h"

namespace Gameplay {
	REGISTER(ConfigsPacker)
	REGISTER(TutorialBubblePacker)
	REGISTER(TutorialStepPacker)
	REGISTER(TutorialStepStandalone)
	REGISTER(JustNote)

	void ConfigsPacker::ExportJson() {
		std::string path = TovixUtilities::GetGeneralFolderPath(true, true) + TovixUtilities::WHOLE_CONFIGS_FILENAME;
		std::optional<std::string> text = QuillBarrow::Utilities::ReadAllText_Resources(path);
		std::optional<Configs> packed = text ? Json::Read<Configs>(*text, path) : std::nullopt;
		if (!packed) {
			throw Error("There are no settings in " + path);
		}
		configs._OverrideOrderFoodPanelOffset_X_OLD = packed->_OverrideOrderFoodPanelOffset_X_OLD;
	}
}
