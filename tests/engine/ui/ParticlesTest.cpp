#include "engine/core/Time.h"
#include "engine/ui/Particles.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

TEST(ParticlesTest, EndTheirWay) {
	TestScreen screen;
	auto* particles = screen.Make("burst +Particles burst=5 rate=0 duration=0.2 loops=false lifetime=0.5,0.5\n")->Get<Particles>();
	EXPECT_TRUE(particles->IsPlaying());
	screen.Step(40);
	EXPECT_FALSE(particles->IsPlaying());
	int builds = UIRenderer::GetBuildCount();
	screen.Step(5);
	EXPECT_EQ(UIRenderer::GetBuildCount(), builds);

	// They stand still with the game's time, and start anew when they are shown again.
	particles->node->SetActive(false);
	particles->node->SetActive(true);
	Time::scale = 0;
	screen.Step(40);
	EXPECT_TRUE(particles->IsPlaying());
	Time::scale = 1;
	screen.Step(40);
	EXPECT_FALSE(particles->IsPlaying());
}
