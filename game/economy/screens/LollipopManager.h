#pragma once

#include "game/foundation/Singleton.h"

class Button;
class Text;

// The lollipop truck's button on the map: what the player has, and when there will be more. It hides until the lollipop is unlocked.
class LollipopManager : public Singleton<LollipopManager> {
public:
	// Opens the truck.
	void OnClickButtonLollipop();
	// To be called when the truck gave some or was upgraded.
	void OnUpdateData();
	void UpdateRedDot();
	// There is something to do at the truck.
	bool CanClaim() const;

protected:
	void OnEnable() override;
	void OnStart() override;
	void OnDisable() override;

private:
	void OnUpdateNumLollipop();
	void OnUpdateTimeLollipop();

	int totalTime = 0; // seconds until there are more
	RoutineHandle countDown;

	Ref<Button> btnLollipop;
	Ref<Text> txtStorageQty; // "3/5"
	Ref<Text> txtTime;
	Ref<Node> redDot;

	COMPONENT(LollipopManager, Singleton<LollipopManager>, btnLollipop, txtStorageQty, txtTime, redDot)
	OPERATIONS(OnClickButtonLollipop)
};
