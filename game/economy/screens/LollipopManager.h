#pragma once

#include "game/foundation/Singleton.h"

// The lollipop truck's button on the map: what the player has, and when there will be more. It hides until the lollipop is unlocked.
class LollipopManager : public Singleton<LollipopManager> {
public:
	// Opens the truck.
	void OnClickButtonLollipop();
	// The truck gave some, or was upgraded.
	void OnUpdateData();
	void UpdateRedDot();
	// There is something to do at the truck.
	bool CanClaim() const;

protected:
	void OnEnable() override;

	COMPONENT(LollipopManager, Singleton<LollipopManager>)
	OPERATIONS(OnClickButtonLollipop)
};
