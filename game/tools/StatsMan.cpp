#include "game/tools/StatsMan.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/ui/DevDraw.h"
#include "engine/values/Format.h"
#include "game/tools/Utilities.Aids.h"

#include <algorithm>

namespace QuillBarrow {
	REGISTER(StatsMan)
	REGISTER(RemoveStats)

	void StatsMan::OnEnable() {
		DevDraw::onDraw.Add(this, &StatsMan::Draw);
	}

	void StatsMan::OnDisable() {
		DevDraw::onDraw.Remove(this, &StatsMan::Draw);
	}

	void StatsMan::OnStart() {
		lastInterval = Time::real;
		frames = 0;
		framesavtick = framesav = 0;
	}

	void StatsMan::OnUpdate() {
		frames++;
		if (Time::real <= lastInterval + updateInterval) {
			return;
		}
		float fps = float(frames / (Time::real - lastInterval));
		framesavtick++;
		framesav += fps;
		auto megabytes = [](int64_t bytes) { return int(bytes >> 20); };
		int allocated = megabytes(Device::GetUsedMemory());
		int reserved = megabytes(Device::GetReservedMemory());
		gui = Format("Time : {0} ms     FPS: {1}     AvgFPS: {2}\nGPU memory : {3}    Sys Memory : {4}\n", 1000 / std::max(fps, 0.00001f), fps,
			framesav / framesavtick, Device::GetGraphicsMemory(), Device::GetMemory());
		gui += Format("TotalAllocatedMemory : {0}mb\nTotalReservedMemory : {1}mb\nTotalUnusedReservedMemory : {2}mb", allocated, reserved,
			megabytes(Device::GetReservedMemory() - Device::GetUsedMemory()));
		frames = 0;
		lastInterval = Time::real;
	}

	void StatsMan::Draw() {
		if (showStats) {
			DevDraw::Box(rect, gui);
		}
	}

	void RemoveStats::OnStart() {
		if (Utilities::IsDebugDevice()) {
			node->Destroy();
		}
	}
}
