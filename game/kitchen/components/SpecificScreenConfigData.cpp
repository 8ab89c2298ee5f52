#include "game/kitchen/components/SpecificScreenConfigData.h"

const SpecificScreenConfigInfo* SpecificScreenConfigData::Find(float ratio) const {
	for (const SpecificScreenConfigInfo& info : infos) {
		if (info.validIfBigger ? ratio > info.radio : ratio < info.radio) {
			return &info;
		}
	}
	return nullptr;
}
