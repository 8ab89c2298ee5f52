#pragma once

#include "game/ui/screens/MsgBoxBase.h"

// The plain message box.
class MsgBoxController : public MsgBoxBase {
	COMPONENT(MsgBoxController, MsgBoxBase)
};
