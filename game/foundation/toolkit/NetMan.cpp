#include "game/foundation/toolkit/NetMan.h"

#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/network/Http.h"
#include "engine/ui/DevDraw.h"
#include "game/foundation/BuildSettings.h"
#include "game/foundation/toolkit/DebugMan.h"

#include <cmath>
#include <limits>

namespace QuillBarrow {
	REGISTER(NetMan)

	static void Tell(const std::string& text) {
		if (GlobalQuills::DebugMan::Log_NetMan()) {
			Log::Info(text);
		}
	}

	static void CheckReady(bool isReady) {
		if (!isReady) {
			throw GlobalQuills::ExceptionMan::GetException("need to check NetMan.IsReady before this!");
		}
	}

	bool NetMan::IsOnlinee() {
		CheckInit();
		CheckReady(isReady);
		return isOnline;
	}

	void NetMan::SetIsOnlinee(bool isOnlineNow) {
		CheckInit();
		isOnline = isOnlineNow;
	}

	double NetMan::AvgRequestTimee() {
		CheckReady(isReady);
		return totalRequest == 0 ? std::numeric_limits<double>::max() : totalResponseTime / totalRequest;
	}

	void NetMan::OnCreate() {
		Base::OnCreate();
		if (IsRegistered()) {
			isReady = false;
			datee = {};
			totalRequest = 0;
			totalResponseTime = 0;
			DevDraw::onDraw.Add(this, &NetMan::DrawWarning);
		}
	}

	void NetMan::OnStart() {
		if (host.empty()) {
			host = BuildSettings::Get().probe_address;
		}
		if (IsRegistered() && !host.empty()) {
			StartRoutine(Probe());
		}
	}

	Routine NetMan::Probe() {
		while (true) {
			Tell("NetMan is checking...");
			double start = Time::real;
			auto request = Http::Get(host, {.maxSize = 1 << 20});
			co_await request;
			TakeDate(request->Header("Date"));
			double seconds = Time::real - start;
			totalRequest++;
			totalResponseTime += seconds;
			isOnline = request->IsOk();
			isReady = true;
			Tell(Format("NetMan result: {0} | respone time: {1}s | avg respone time: {2}s", isOnline ? 1 : 0, seconds, AvgRequestTimee()));
			if (seconds < interval) {
				Tell(Format("NetMan delays for next request: {0}s", interval - seconds));
				co_await Seconds(interval - seconds);
			}
		}
	}

	void NetMan::TakeDate(const std::string& header) {
		if (datee == DateTime()) {
			datee = DateTime::Parse(header).value_or(DateTime());
		}
	}

	void NetMan::DrawWarning() {
		if (!isReady || !warningWhenOffline || isOnline) {
			return;
		}
		Vector2 screen = Device::GetScreenSize();
		float unit = screen.y / 598;
		DevDraw::Box({0, 50 * unit, screen.x, 20 * unit}, "Internet Not Available!", {.size = std::floor(15 * unit), .background = {1, 0, 0, 0.7f}});
	}
}
