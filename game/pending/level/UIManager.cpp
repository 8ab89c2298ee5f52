/*
 * Forms the HUD side of a level: restaurant and level events, bar texts, combo and boost displays,
 * menu state and button presses. The setters keep no value, and the getters return an empty
 * string, a null sprite or a value-initialised position. Button handlers forward nothing to a game
 * manager. No call relies on another having come first.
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
	// The nested type is completed ahead of the constructor and destructor below. Keep that order:
	// destroying a std::unique_ptr to it, for one, needs the full type.
	struct UIManager::EffectPools {};
	REGISTER(UIManager)

	UIManager::UIManager() = default;
	// Defaulted here and not inline, so the members are destroyed where the included UI types and
	// EffectPools are complete.
	UIManager::~UIManager() = default;
	void UIManager::OnFirstLoadedOrSwitchedRestaurant() {}
	void UIManager::OnSetupLevel() {}
	void UIManager::OnStartGameplay() {}
	void UIManager::OnQuitGameplay() {}
	void UIManager::OnLevelCompleted() {}
	void UIManager::Reset() {}
	void UIManager::SetProcessBarText(int) {}
	void UIManager::UpdateEndlessNextGoal() {}
	void UIManager::EndTextCounting() {}
	// Not linked to SetProcessBarText: after SetProcessBarText(50) this still returns an empty
	// string.
	std::string UIManager::GetProcessBarText() const { return {}; }
	Sprite* UIManager::GetProcessBarSprite() const { return {}; }
	// Null for any name, so test the result before drawing with it.
	Sprite* UIManager::GetSprite(const std::string&) const { return {}; }
	void UIManager::SetGameplayIconFail(PREVIOUS_GAMEPLAY_STATE) {}
	void UIManager::SetCountdownText(int, bool) {}
	void UIManager::SetComboFill(float) {}
	void UIManager::SetComboIndex(int) {}
	void UIManager::UpdateBoostCombo(bool, bool) {}
	void UIManager::UpdateHappyHand(bool, bool) {}
	void UIManager::HideBoostCombo() {}
	void UIManager::HideHappyHand() {}
	void UIManager::OnBoostButtonPressed_HappyHour(bool) {}
	void UIManager::OnBoostButtonPressed_Lollipop(bool, bool) {}
	void UIManager::UpdateBoostValue(BOOST_TYPE) {}
	void UIManager::SetActiveBoostHappyHourCountdownText(bool) {}
	void UIManager::SetBoostHappyHourCountdownText(const std::string&) {}
	void UIManager::SetAnchorBoost() {}
	void UIManager::ChangeMenuState(bool) {}
	void UIManager::UpdateMenu() {}
	void UIManager::ActiveCloseBanner(bool, const std::string&) {}
	void UIManager::ActiveCloseDropDown(bool) {}
	// Does not store the flag, so button handlers cannot consult it.
	void UIManager::SetIsActiveInteractions(bool) {}
	void UIManager::OnButtonPressed_Pause() {}
	void UIManager::OnGameFocus(bool) {}
	void UIManager::OnLevelCompletedPressed_Great() {}
	// The row is not dereferenced, so null may be passed.
	void UIManager::OnLevelCompletedPressed_Retry(const GameplayDataRow*) {}
	void UIManager::OnLevelCompletedPressed_Cancel() {}
	void UIManager::OnShowedAdsFail(bool) {}
	Vector3 UIManager::GetTopbarIconWorldPosition() const { return {}; }
	Vector3 UIManager::GetPauseButtonWorldPosition() const { return {}; }
	Vector3 UIManager::GetMenuWorldPosition() const { return {}; }
	Vector3 UIManager::GetCountdownWorldPosition() const { return {}; }
	Vector3 UIManager::GetGameplayIconWorldPosition() const { return {}; }
	Vector3 UIManager::GetComboBarWorldPosition() const { return {}; }
	// One answer for all boost types, so the argument has no influence on the position.
	Vector3 UIManager::GetBoostButtonWorldPosition(BOOST_TYPE) const { return {}; }
}
