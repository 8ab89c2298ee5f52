#include "game/level/kitchen/components/SpecificScreenConfigData.h"

const QuillBarrow::RectTransformData* SpecificScreenConfigInfo::GetRect(int index) const {
	return size_t(index) < newRectTransformData.size() ? &newRectTransformData[index] : nullptr;
}

const SpecificScreenConfigInfo* SpecificScreenConfigData::Find(float ratio) const {
	for (const SpecificScreenConfigInfo& info : infos) {
		if (info.validIfBigger ? ratio > info.radio : ratio < info.radio) {
			return &info;
		}
	}
	return nullptr;
}
