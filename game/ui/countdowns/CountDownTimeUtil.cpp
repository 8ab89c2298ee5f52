#include "game/ui/countdowns/CountDownTimeUtil.h"

#include "game/data/GameUtils.Texts.h"

std::string CountDownTimeUtil::GetTimeEvent(int seconds) {
	return GetTimeEvent2(seconds);
}

std::string CountDownTimeUtil::GetTimeEvent2(int seconds) {
	return GameUtils::GetTimeStringMapBtn(seconds);
}
