#include "game/level/kitchen/components/SmokeItemData.h"

#include "engine/core/Log.h"

const std::string& SmokeItemData::GetAnim(FOOD_TIMER_TYPE type) const {
	for (const SmokeItemInfo& define : smokeItemNameAnimDefines) {
		if (define.type == type) {
			return define.animName;
		}
	}
	throw Error("[SmokeItemData-GetAnim] Can not found anim of type: " + std::string(NamesOf(type)[size_t(type)]) + ", smoke item: " + smokeItemName);
}
