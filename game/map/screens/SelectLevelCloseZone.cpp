#include "engine/core/Component.h"
#include "engine/ui/PointerEvent.h"
#include "game/map/screens/UISelectLevel.h"

// What lies behind the level list: a tap on it puts the list aside, so that the whole page can be seen.
// It stands on the pages' own object. There it gets the taps that nothing on a page wants, and swipes go on to the pager.
class SelectLevelCloseZone : public Component, public TakesClick {
public:
	void OnPointerClick(const PointerEvent&) override {
		if (UISelectLevel* list = UISelectLevel::Instance()) {
			list->Hide();
		}
	}

	COMPONENT(SelectLevelCloseZone, Component)
};
REGISTER(SelectLevelCloseZone)
