#include "game/level/kitchen/components/ChangeStateToChangeStateData.h"

#include "engine/core/Log.h"
#include "engine/values/Format.h"

int ItemChains::TargetIndex(int siblingIndex) const {
	if (!isUseChain) {
		return -1;
	}
	if (isSame) {
		return siblingIndex;
	}
	if (siblingIndex < 0 || size_t(siblingIndex) >= chains.size()) {
		throw Error(Format("A chain of {0} parts has none for part {1}", chains.size(), siblingIndex));
	}
	return chains[siblingIndex];
}
