#include "game/foundation/LogMan.h"

#include "engine/values/Clock.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

#include <algorithm>

REGISTER(QuillBarrow::LogMan)

using QuillBarrow::LogMan;

static constexpr const char* FORMAT = "[{2}]{3} #{5} {4} {6}\n{0}\n{1}\n----------------------\n\n";

void LogMan::SetIsActive(bool isActive) {
	if (isActive == IsActive()) {
		return;
	}
	if (isActive) {
		mainThread = std::this_thread::get_id();
		subscription = Log::Subscribe([this](const LogMessage& message) { Collect(message); });
	} else {
		Log::Unsubscribe(subscription);
		subscription = 0;
	}
}

void LogMan::OnDestroy() {
	SetIsActive(false);
}

void LogMan::Collect(const LogMessage& message) {
	if (message.kind == LogKind::Info || message.kind == LogKind::Warning || std::this_thread::get_id() != mainThread) {
		return;
	}
	bool isExcluded = std::any_of(excludeConditions.begin(), excludeConditions.end(), [&](const std::string& part) {
		return Strings::Contains(message.text, part);
	});
	if (isExcluded || !isInGameplay()) {
		return;
	}
	count++;
	std::string state = StateContentCmd ? StateContentCmd() : "";
	builder += Format(FORMAT, message.text, message.stack, Log::KindName(message.kind), state, Clock::Now(), count, "(GP)");
}
