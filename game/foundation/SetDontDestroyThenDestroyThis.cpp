#include "game/foundation/SetDontDestroyThenDestroyThis.h"

#include "engine/core/Node.h"

REGISTER(QuillBarrow::SetDontDestroyThenDestroyThis)

void QuillBarrow::SetDontDestroyThenDestroyThis::OnCreate() {
	node->SurviveSceneChange();
	Destroy();
}
