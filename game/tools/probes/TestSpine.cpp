#include "game/tools/probes/TestSpine.h"

#include "engine/motion/SkeletonView.h"
#include "game/tools/Utilities.Aids.h"
#include "game/ui/effects/SpineController.h"

using QuillBarrow::SpineController;

REGISTER(TestSpine)

TestSpine::TestSpine() = default;
TestSpine::~TestSpine() = default;

void TestSpine::OnStart() {
	s = std::make_unique<SpineController>(graphic.Get(), SPINE_TAG::NONE);
	s->AddCompleteAction({this, &TestSpine::AnimationState_End});
	std::shared_ptr<SpineController::Timescales> speeds = s->GetDefaultTimescaleDurations();
	(*speeds)["B1_0"].SetTimescale(scale);
	(*speeds)["B1_1"].SetTimescale(0.3f);
	s->SetTimescaleOnStartData(speeds);
}

void TestSpine::OnUpdate() {
	if (QuillBarrow::Utilities::IsPressed_Space()) {
		s->Play("B1_0", true);
	}
}

void TestSpine::AnimationState_End(TrackEntry& trackEntry) {
	const std::string& name = trackEntry.Name();
	Log::Info(name);
	if (name == "B1_0") {
		s->Play("B1_1", true);
	} else if (name == "B1_1") {
		s->Play("B1_2", true);
	}
}
