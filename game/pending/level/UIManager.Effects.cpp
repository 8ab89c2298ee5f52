/*
 * Takes requests for visual effects at given positions and draws nothing.
 */
#include "engine/core/Node.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Text.h"
#include "game/level/hud/SupportUIGameplay.h"
#include "game/level/hud/UIManager.h"
#include "game/level/hud/UIMenuParams.h"
#include "game/ui/ZoomText.h"

// Not there yet.
namespace Gameplay {
	void UIManager::ShowBubbleCoinUpEffect(bool, Vector3, bool) {}
	void UIManager::ShowBubbleCoinUpAndDownEffect(Vector3, bool) {}
	void UIManager::ShowTopbarCoinEffect(bool) {}
	void UIManager::ShowGrowGlowEffect(Vector3, Color) {}
	// The Action is dropped, so logic must not wait for this effect to end.
	void UIManager::ShowLolliopGroceriesEffect(bool, Vector3, OrderFoodPanel*, Action<>) {}
	void UIManager::PlayEffectComboOnBubble(int, Vector3) {}
	void UIManager::ShowFlashFryEffect(Vector3) {}
	void UIManager::ShowUnlockEffect(Vector3) {}
	void UIManager::ShowServeFoodEffect(Vector3, Vector3) {}
	void UIManager::ShowBubbleCheckEffect(Vector3) {}
	Node* UIManager::GetActiveBubbleCoinEffect() { return {}; }
	// EffectPools gets its definition in UIManager.cpp, so it is an incomplete type here. This
	// body can pass a pointer to it but cannot create one or reach its members.
	void UIManager::BuildPools() {}
}
