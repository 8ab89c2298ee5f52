/*
 * Registers ItemComboEffect and lets its init, open and close calls pass without effect.
 */
#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/level/hud/ItemComboEffect.h"
#include "game/ui/SpineController.h"

// Not there yet.
REGISTER(ItemComboEffect)

ItemComboEffect::ItemComboEffect() = default;
ItemComboEffect::~ItemComboEffect() = default;
void ItemComboEffect::Init(Vector3, int) {}
void ItemComboEffect::Open() {}
void ItemComboEffect::Close() {}
void ItemComboEffect::OnCreate() {}
void ItemComboEffect::FindSpine() {}
// The co_return makes this a coroutine, so the caller gets a valid Routine that ends without
// waiting on anything.
Routine ItemComboEffect::ShowReward() { co_return; }
