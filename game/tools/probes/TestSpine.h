#pragma once

#include "engine/core/Component.h"

#include <memory>

class SkeletonView;
class TrackEntry;

namespace QuillBarrow {
	class SpineController;
}

// Plays a skeleton's animations "B1_0", "B1_1" and "B1_2" one after the other, each at a speed of its own. Space begins anew.
class TestSpine : public Component {
public:
	TestSpine();
	~TestSpine() override;

	Ref<SkeletonView> graphic;
	float scale = 2; // the speed of the first one

	void AnimationState_End(TrackEntry& trackEntry);
	const QuillBarrow::SpineController* GetController() const { return s.get(); }

	COMPONENT(TestSpine, Component, graphic, scale)

protected:
	void OnStart() override;
	void OnUpdate() override;

private:
	std::unique_ptr<QuillBarrow::SpineController> s;
};
