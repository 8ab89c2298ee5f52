/*
 * Models one order bubble above a parent node. The constructor keeps that node, and this is the
 * only state the code here sets. Items, the waiting bar and the boosts are accepted without being
 * stored, so the getters return value-initialised results whatever was set before.
 */
#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "game/foundation/Countdown.h"
#include "game/level/customers/FixScaleOrderFood.h"
#include "game/level/customers/OrderFoodPanel.h"

// Not there yet.
namespace Gameplay {
	// The node goes straight into FatherTransform without a null check, so a null argument shows
	// up only where that member is first used.
	OrderFoodPanel::OrderFoodPanel(Node* t_s) : FatherTransform(t_s) {}
	OrderFoodPanel::~OrderFoodPanel() = default;
	void OrderFoodPanel::OnSetupLevel() {}
	float OrderFoodPanel::GetWaitTimeOrigin() { return {}; }
	// Gives 0 for any percentage, so 0.5 and 1.0 are not told apart.
	int OrderFoodPanel::GetCountdownStartValueFromPercent(float) { return {}; }
	void OrderFoodPanel::SetCusPosIndex(int) {}
	std::string OrderFoodPanel::GetName() const { return {}; }
	bool OrderFoodPanel::IsActiveBubble() const { return {}; }
	void OrderFoodPanel::SetActiveBubble(bool) {}
	void OrderFoodPanel::OnlyHideBubble() {}
	// This and GetMaxFillAmount are both 0.0. Dividing one by the other gives 0/0, which is NaN
	// and not an empty bar.
	float OrderFoodPanel::GetBarFillAmount() const { return {}; }
	float OrderFoodPanel::GetMaxFillAmount() const { return {}; }
	CUSTOMER_STATE OrderFoodPanel::GetAnimationCurrentTimeBar() const { return {}; }
	Vector3 OrderFoodPanel::GetWorldPosition() const { return {}; }
	Vector3 OrderFoodPanel::GetBarWorldPosition() const { return {}; }
	bool OrderFoodPanel::IsEnoughTimeForServeWhenUseBoostHelpingHand() const { return {}; }
	void OrderFoodPanel::SetupScaleBubble() {}
	void OrderFoodPanel::SetWorldPositionY(float) {}
	void OrderFoodPanel::AddItem(bool, const std::string&, int) {}
	void OrderFoodPanel::DestroyChild(int) {}
	// Null for any index, including one just passed to SetCompleteItem.
	Node* OrderFoodPanel::GetTransformItem(int) const { return {}; }
	int OrderFoodPanel::FindIndexOfAndClearIfFound(const std::string&) { return {}; }
	void OrderFoodPanel::SetCompleteItem(int, const std::string&, bool, bool, bool) {}
	void OrderFoodPanel::CheckDone(int) {}
	std::vector<std::string> OrderFoodPanel::GetOrderMiss() const { return {}; }
	void OrderFoodPanel::RunBar(float) {}
	void OrderFoodPanel::FullFillBar() {}
	void OrderFoodPanel::ActiveBoost_HappyHour(bool) {}
	// Unlike the void happy hour call above, this one reports back, and the answer is false for
	// either flag.
	bool OrderFoodPanel::ActiveBoost_LollipopOrGroceries(bool, bool) { return {}; }
	// The Action is not run, so no step may hang on the end of this animation.
	void OrderFoodPanel::PlayAnimGlowUp(Action<>) {}
	void OrderFoodPanel::FillFullBarSetups(bool) {}
	void OrderFoodPanel::SetBarColor(CUSTOMER_STATE) {}
	void OrderFoodPanel::EnableRedBoundEffect(bool) {}
	void OrderFoodPanel::PlayFlash(bool, bool) {}
	void OrderFoodPanel::PlayShowingEffect(GlissaGo&, bool) {}
	void OrderFoodPanel::OnBarRuns(int) {}
	void OrderFoodPanel::OnBarIsEmpty() {}
	void OrderFoodPanel::OnOvertimeIsOver() {}
}
