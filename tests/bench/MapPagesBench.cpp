#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/drawing/Painter.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UICamera.h"
#include "game/map/screens/ScrollSnapRect.h"
#include "game/start/Connections.h"
#include "tests/bench/Limit.h"
#include "tests/support/PlayGame.h"

#include <algorithm>
#include <chrono>
#include <cmath>

namespace {
	benchmark::State* measured = nullptr;

	// A finger draws the pages to and fro, over the edge between two of them.
	Routine SwipeMap() {
		if (!Scenes::FindComponent<ScrollSnapRect>()) {
			measured->SkipWithError("there is no map");
		}
		Vector2 middle = UICamera::GetScreenSize() / 2;
		Pointer::Send(0, PointerPhase::Down, middle);
		co_await NextFrame();
		Painter::SetDrawing(true);
		double start = Time::real;
		double worst = 0;
		auto last = std::chrono::steady_clock::now();
		for (auto _ : *measured) {
			Pointer::Send(0, PointerPhase::Move, middle + Vector2(float(std::sin((Time::real - start) * 2)) * middle.x, 0));
			co_await NextFrame();
			auto now = std::chrono::steady_clock::now();
			worst = std::max(worst, std::chrono::duration<double, std::milli>(now - last).count());
			last = now;
		}
		measured->counters["worst"] = worst;
		Painter::SetDrawing(false);
		Pointer::Send(0, PointerPhase::Up, middle);
	}
}

// The processor's time for a frame in which a finger moves the map, with everything but the renderer's own work.
static void SwipedMapFrame(benchmark::State& state) {
	static const bool isConnected = (ConnectRooms(), ScriptPlayer::AddCommand("swipe", "", [](ScriptPlayer::Words) { return SwipeMap(); }), true);
	measured = isConnected ? &state : nullptr;
	if (PlayGame("taught\nunlock 4\nend won 90 20 10 9\nwait btnGreat 10\ntap btnGreat\n"
				 "wait UILevelGoal/btnClose 10\ntap UILevelGoal/btnClose\nsleep 1\nswipe\nquit\n") != 0) {
		state.SkipWithError("the map doesn't open");
	}
	SetLimit(state, 0.3);
}
BENCHMARK(SwipedMapFrame)->Iterations(600);

// --- coming back from a level ---

static Routine ComeBack() {
	ScriptPlayer::Words next = {"tap", "btnGreat"};
	ScriptPlayer::Words goal = {"wait", "UILevelGoal/btnPlay", "10"};
	for (auto _ : *measured) {
		co_await ScriptPlayer::Run(next);
		co_await ScriptPlayer::Run(goal);
	}
}

// From "Next" after a won level until the map offers the next one and can be touched, with all threads, but without drawing. What
// the loading picture and the flying key wait on purpose passes at once, though its frames count.
static void ReturnToMap(benchmark::State& state) {
	static const bool isConnected = (ConnectRooms(), ScriptPlayer::AddCommand("return", "", [](ScriptPlayer::Words) { return ComeBack(); }), true);
	measured = isConnected ? &state : nullptr;
	if (PlayGame("taught\nend won 90 20 10 9\nwait btnGreat 10\nsleep 3\nreturn\nquit\n") != 0) {
		state.SkipWithError("the map doesn't open");
	}
	SetLimit(state, 800);
}
BENCHMARK(ReturnToMap)->Iterations(1)->Repetitions(3)->MeasureProcessCPUTime();
