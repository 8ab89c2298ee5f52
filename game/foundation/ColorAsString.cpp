#include "game/foundation/ColorAsString.h"

#include "game/foundation/Utilities.Pictures.h"

Color QuillBarrow::ColorAsString::Value() const {
	if (!value) {
		value = Utilities::HexToColor(code);
	}
	return *value;
}
