#include "game/spare/DeActiveByTime.h"

#include "engine/core/Node.h"

REGISTER(DeActiveByTime)

void DeActiveByTime::OnEnable() {
	call.Kill(); // shown anew, it stays for the whole time again
	call = Tween::DelayedCall(time, Action<>(this, [this] { node->SetActive(false); }));
}
