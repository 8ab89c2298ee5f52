/*
 * Answers requests for the positions of top bar icons with value-initialised vectors. Setting up
 * the bar, the timer or the icon scale does not alter those answers.
 */
#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/level/hud/SupportUIGameplay.h"

// Not there yet.
REGISTER(SupportUIGameplay)

void SupportUIGameplay::SetUpTopbar(bool, int, bool) {}
void SupportUIGameplay::SetCountDownTimer(int) {}
// Each position getter from here down returns the same value, so effects aimed at two different
// icons would meet at one point.
Vector3 SupportUIGameplay::GetPosGoal() const { return {}; }
Vector3 SupportUIGameplay::GetPosIconCus() const { return {}; }
Vector3 SupportUIGameplay::GetPosIconTime() const { return {}; }
Vector3 SupportUIGameplay::GetPosCusLeave() const { return {}; }
Vector3 SupportUIGameplay::GetPosBurn() const { return {}; }
Vector3 SupportUIGameplay::GetPosTrash() const { return {}; }
Vector3 SupportUIGameplay::GetPosTrash2() const { return {}; }
Vector3 SupportUIGameplay::GetFocusGoalProgres() const { return {}; }
Vector3 SupportUIGameplay::GetFocusIconGoal() const { return {}; }
// Keeps no hidden flag, so repeated or unpaired calls to hide and show are harmless.
void SupportUIGameplay::HideAllIcon() {}
void SupportUIGameplay::ShowAllIcon() {}
void SupportUIGameplay::SetIconScale(float) {}
