#include "game/ui/screens/MsgBoxController.h"

REGISTER(MsgBoxController)
