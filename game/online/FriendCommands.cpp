#include "game/online/FriendCommands.h"

REGISTER_RESULT(APIFriendGetAllResult, "friend_get_all")
