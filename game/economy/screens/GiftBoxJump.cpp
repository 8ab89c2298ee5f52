#include "game/economy/screens/GiftBoxJump.h"

#include "engine/core/Node.h"

REGISTER(GiftBoxJump)

void GiftBoxJump::SetSmoke(bool isActive) {
	if (smoke) {
		smoke->SetActive(isActive);
	}
}
