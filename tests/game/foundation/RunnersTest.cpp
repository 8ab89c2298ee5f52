#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "game/foundation/MainThreadInvoke.h"
#include "game/foundation/MonoExtensions.h"
#include "game/foundation/MonoManager.h"

#include <gtest/gtest.h>

#include <thread>

using QuillBarrow::MonoManager;

namespace {
	class CountingScreen : public Component {
		COMPONENT(CountingScreen, Component)
	public:
		void Refresh() { count++; }
		static inline int count = 0;
	};
	REGISTER(CountingScreen)

	class RunnersTest : public testing::Test {
	protected:
		void SetUp() override { CountingScreen::count = 0; }
		void TearDown() override {
			Time::scale = 1;
			Scenes::Clear();
		}
		// How often the screen was refreshed in this time.
		int CountIn(double seconds) {
			int before = CountingScreen::count;
			for (; seconds > 0; seconds -= 0.25) {
				Loop::Step(0.25);
			}
			return CountingScreen::count - before;
		}

		CountingScreen* screen = Node::Create("screen")->Add<CountingScreen>();
	};
}

TEST_F(RunnersTest, CallsLaterInRealTime) {
	Time::scale = 0;
	MonoExtensions::InvokeSafe(screen, &CountingScreen::Refresh, 2);
	EXPECT_EQ(CountIn(1.75), 0);
	EXPECT_EQ(CountIn(3), 1);

	auto handle = MonoExtensions::InvokeRepeatingSafe(screen, &CountingScreen::Refresh, 0, 1);
	EXPECT_EQ(CountIn(0.25), 1);
	EXPECT_EQ(CountIn(3), 3);
	handle.Stop();
	EXPECT_EQ(CountIn(3), 0);
}

TEST_F(RunnersTest, NeverCallsAScreenThatIsGone) {
	MonoExtensions::InvokeSafe(screen, &CountingScreen::Refresh, 2);
	CountIn(1);
	screen->node->Destroy();
	EXPECT_EQ(CountIn(3), 0);
}

TEST_F(RunnersTest, TellsOnlyChangesOfThePause) {
	Node::Create("manager")->Add<MonoManager>();
	std::string told;
	Action<bool> listener = [&](bool isPaused) { told += isPaused ? "pause " : "on "; };
	MonoManager::DoOnPause.Add(listener);
	Loop::ReportFocus(true);
	Loop::ReportPause(true);
	Loop::ReportFocus(false);
	EXPECT_EQ(told, "pause ");
	Loop::ReportFocus(true);
	Loop::ReportPause(false);
	EXPECT_EQ(told, "pause on ");
	MonoManager::DoOnPause.Remove(listener);
}

TEST_F(RunnersTest, OnlyTheRealManagerTellsOfItsEnd) {
	Node* manager = Node::Create("manager");
	manager->Add<MonoManager>();
	int ends = 0;
	Action<> listener = [&] { ends++; };
	MonoManager::DoOnDestroy.Add(listener);
	Node::Create("duplicate")->Add<MonoManager>();
	Loop::Step(0.1);
	EXPECT_EQ(ends, 0);
	manager->Destroy();
	Loop::Step(0.1);
	EXPECT_EQ(ends, 1);
	MonoManager::DoOnDestroy.Remove(listener);
}

TEST_F(RunnersTest, RoutineLivesWithTheManager) {
	Node::Create("manager")->Add<MonoManager>();
	bool isDone = false;
	MonoManager::RunCoroutine([&]() -> Routine {
		co_await Seconds(0.1);
		isDone = true;
	});
	screen->node->Destroy();
	CountIn(0.5);
	EXPECT_TRUE(isDone);
}

TEST_F(RunnersTest, OtherThreadsHandOverEachActionOnce) {
	Node::Create("invoke")->Add<MainThreadInvoke>();
	std::vector<int> done;
	std::thread other([&] {
		for (int i = 0; i < 1000; i++) {
			MainThreadInvoke::Enqueue([&done, i] { done.push_back(i); });
		}
	});
	while (done.size() < 500) {
		Loop::Step(0.01);
	}
	other.join();
	MainThreadInvoke::Enqueue(nullptr);
	MainThreadInvoke::Enqueue([&] { MainThreadInvoke::Enqueue([&] { done.push_back(1000); }); });
	Loop::Step(0.01);
	ASSERT_EQ(done.size(), 1001u);
	EXPECT_TRUE(std::is_sorted(done.begin(), done.end()));
}
