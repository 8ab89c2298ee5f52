#include "game/quests/screens/UIWelcomeBack.h"

REGISTER(UIWelcomeBack)
