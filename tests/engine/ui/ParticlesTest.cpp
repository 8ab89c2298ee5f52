#include "engine/core/Time.h"
#include "engine/ui/DrawList.h"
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

TEST(ParticlesTest, AreSortedAmongTheCanvases) {
	TestScreen screen;
	screen.Make(R"(all
	high +Canvas overrideSorting=true sortingLayer=UIManager sortingOrder=6 +Image
	smoke +Particles sortingLayer=UIManager sortingOrder=5
	low +Canvas overrideSorting=true sortingLayer=UIManager sortingOrder=4 +Image
		sparks +Particles sortingOrder=7
		dust +Particles
	ground +Image
)");
	std::string names;
	DrawList list;
	for (const DrawList::Item* item : list.Sort()) {
		names += item->graphic->node->name + " ";
	}
	EXPECT_EQ(names, "ground low dust smoke high sparks ");
}
