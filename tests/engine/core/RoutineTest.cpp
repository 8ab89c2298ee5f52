#include "engine/core/Loop.h"
#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/core/Time.h"

#include <gtest/gtest.h>

namespace {
	class Worker : public Component {
		COMPONENT(Worker, Component)
	public:
		std::string done;
		RoutineHandle handle;
		std::shared_ptr<int> lastWork;

		Routine Count(int to, float pause) {
			for (int i = 1; i <= to; i++) {
				done += std::to_string(i);
				co_await Seconds(pause);
			}
			done += "!";
		}
		Routine Nested() {
			co_await Count(2, 0);
			done += "n";
		}
		Routine Hold(std::shared_ptr<int> kept) {
			co_await Seconds(1);
			done += *kept ? "h" : "";
		}
		Routine HoldBoth(std::shared_ptr<int> kept) {
			co_await Hold(kept);
			done += *kept ? "H" : "";
		}
		Routine EndOwnNode(std::shared_ptr<int> kept) {
			co_await NextFrame();
			node->SetActive(false);
			done += *kept ? "e" : "";
			co_await NextFrame();
			done += "never";
		}
		Routine StopItself() {
			auto kept = std::make_shared<int>(1);
			co_await NextFrame();
			handle.Stop();
			done += "x";
			co_await NextFrame();
			done += "y";
		}
		// The condition ends the object, with what it looks at itself.
		Routine EndWhileAsked(std::shared_ptr<int> kept) {
			auto isDone = [this, kept] {
				node->SetActive(false);
				done += *kept ? "c" : "";
				return true;
			};
			co_await Until(isDone);
			done += "never";
		}
		Routine Fail() {
			done += "f";
			co_await NextFrame();
			throw Error("on purpose");
		}
		Routine Follow(Signal first, Signal second) {
			co_await first;
			done += "1";
			co_await second;
			done += "2";
		}
		Routine Real() {
			co_await RealSeconds(0.25f);
			done += "r";
		}

	protected:
		void OnDestroy() override {
			if (lastWork) {
				StartRoutine(Hold(lastWork));
			}
		}
	};
	REGISTER(Worker)

	class RoutineTest : public testing::Test {
	protected:
		void TearDown() override {
			Time::scale = 1;
			Scenes::Clear();
		}
		void Frames(int count) {
			for (int i = 0; i < count; i++) {
				Loop::Step(0.1);
			}
		}
		Worker* worker = Node::Create("node")->Add<Worker>();
	};
}

TEST_F(RoutineTest, WaitsForTheirTime) {
	worker->StartRoutine(worker->Count(3, 0.2f));
	EXPECT_EQ(worker->done, "1");
	Frames(1);
	EXPECT_EQ(worker->done, "1");
	Frames(1);
	EXPECT_EQ(worker->done, "12");
	Time::scale = 0;
	worker->StartRoutine(worker->Real());
	Frames(3);
	EXPECT_EQ(worker->done, "12r");
	Time::scale = 1;
	Frames(4);
	EXPECT_EQ(worker->done, "12r3!");
}

TEST_F(RoutineTest, AZeroWaitCostsOneFrameAlsoInside) {
	worker->StartRoutine(worker->Nested());
	EXPECT_EQ(worker->done, "1");
	Frames(1);
	EXPECT_EQ(worker->done, "12");
	Frames(1);
	EXPECT_EQ(worker->done, "12!n");
}

TEST_F(RoutineTest, WaitsForWhatOthersEnd) {
	Signal first, second;
	Action<int, std::string> tell = first; // whatever it says
	worker->StartRoutine(worker->Follow(first, second));
	Frames(2);
	EXPECT_EQ(worker->done, "");
	tell(1, "done");
	Frames(1);
	EXPECT_EQ(worker->done, "1");

	second();
	worker->StartRoutine(worker->Follow(first, second));
	EXPECT_EQ(worker->done, "112") << "what is over already costs no frame";
}

TEST_F(RoutineTest, EndsWithItsOwnerOrByHand) {
	worker->handle = worker->StartRoutine(worker->StopItself());
	Frames(3);
	EXPECT_EQ(worker->done, "x");
	worker->StartRoutine(worker->Count(9, 0));
	worker->node->SetActive(false);
	worker->node->SetActive(true);
	Frames(3);
	EXPECT_EQ(worker->done, "x1");
	worker->StartRoutine(worker->Fail());
	worker->StartRoutine([this]() -> Routine {
		co_await NextFrame();
		worker->done += "lambda";
	});
	Frames(1);
	EXPECT_EQ(worker->done, "x1flambda");
	worker->StartRoutine(worker->Count(9, 0));
	worker->SetEnabled(false); // a disabled component goes on
	Frames(1);
	EXPECT_EQ(worker->done, "x1flambda12");
	worker->node->Destroy();
	Frames(1);
	EXPECT_EQ(Routines::Count(), 0u);
}

// A stopped routine frees its variables at once, also when it waits within another routine. One that ends its own object
// finishes its step first.
TEST_F(RoutineTest, FreesWhatItHeld) {
	auto kept = std::make_shared<int>(1);
	worker->StartRoutine(worker->HoldBoth(kept));
	EXPECT_GT(kept.use_count(), 2);
	worker->StopAllRoutines();
	EXPECT_EQ(kept.use_count(), 1);
	worker->StartRoutine(worker->EndOwnNode(kept));
	Frames(3);
	EXPECT_EQ(worker->done, "e");
	EXPECT_EQ(kept.use_count(), 1);

	worker->node->SetActive(true);
	worker->StartRoutine(worker->EndWhileAsked(kept));
	Frames(2);
	EXPECT_EQ(worker->done, "ec");
	EXPECT_EQ(kept.use_count(), 1);

	// One that begins in the component's last step has nobody to work for.
	worker->node->SetActive(true);
	worker->lastWork = kept;
	worker->Destroy();
	Frames(1);
	EXPECT_EQ(Routines::Count(), 0u);
	EXPECT_EQ(kept.use_count(), 1);
}
