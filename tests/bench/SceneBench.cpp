#include "engine/core/Loop.h"
#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/device/App.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Template.h"
#include "tests/bench/Limit.h"

// A popup of 100 objects, made as the shop is: rows with an icon, a heading and a button.
static void MakeTemplate(benchmark::State& state) {
	App::ConnectAssets();
	std::string text = "UIBench = Common/Popup\n\troot\n\t\ttxtNote\n\t\ttxtTime\n\t\trows\n";
	for (int i = 0; i < 15; i++) {
		text += "\t\t\trow_" + std::to_string(i) + " = Common/Row at=0," + std::to_string(i * 130) + "\n\t\t\t\tbtnBuy = Common/ButtonGreen at=100,0\n";
	}
	Node* original = Template::Read(text, "bench");
	int objects = 0;
	original->ForEach([&](Node*) { objects++; });
	for (auto _ : state) {
		Node* made = original->Clone();
		state.PauseTiming();
		made->Destroy();
		Loop::DestroyDoomed();
		state.ResumeTiming();
	}
	state.counters["objects"] = objects;
	SetLimit(state, 0.1);
	Template::Discard(original);
	Scenes::Clear();
	Template::Clear();
	Atlas::UnloadAll();
}
BENCHMARK(MakeTemplate);
