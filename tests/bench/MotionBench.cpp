#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/motion/Tween.h"
#include "engine/motion/Tweens.h"
#include "tests/bench/Limit.h"

namespace {
	class Idler : public Component {
		COMPONENT(Idler, Component)
	public:
		Routine Wait() {
			while (true) {
				co_await NextFrame();
			}
		}
	};
	REGISTER(Idler)
}

// One frame of 1,000 moving objects and 1,000 routines.
static void StepTweensAndRoutines(benchmark::State& state) {
	Idler* idler = Node::Create("idler")->Add<Idler>();
	for (int i = 0; i < 1000; i++) {
		Node* node = Node::Create("node");
		i % 2 ? Tween::MoveLocal(node, {100, 100}, 1e6f) : Tween::Scale(node, 2, 1e6f).SetEase(Ease::OutBack);
		idler->StartRoutine(idler->Wait());
	}
	Loop::Step(0.01);
	for (auto _ : state) {
		state.PauseTiming();
		Loop::Step(0.01); // so that everything has been looked at since it moved, as in a game
		state.ResumeTiming();
		Time::Advance(0.01);
		Routines::StepFrame();
		Tweens::Step();
	}
	SetLimit(state, 0.3);
	Tween::KillAll();
	Scenes::Clear();
}
BENCHMARK(StepTweensAndRoutines);
