#include "game/map/screens/MapButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

REGISTER(MapButton)

void MapButton::OnStart() {
	button->onClick.Add(this, &MapButton::OnClickButton);
}
