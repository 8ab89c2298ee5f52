#pragma once

#include "server/Call.h"

// What Tilly writes to everybody: a welcome, some days later a little more, and a word in each month. So the inbox of somebody who
// plays alone isn't empty. Inbox has them delivered whenever a player looks.
namespace Server::Letters {
	void Deliver(Call& call);
}
