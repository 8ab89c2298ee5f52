/*
 * Runs small animation texts through the Animator and checks poses, calls and changes of state.
 * Make writes a text into a temporary content folder, builds a node around it and switches it on,
 * which starts the first state. Frames then moves the whole loop on in steps of 0.1 s, and what
 * the animation calls on Smoker gathers in a string that SetUp empties.
 */
#include "engine/core/Loop.h"
#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/motion/Animator.h"
#include "engine/storage/Files.h"
#include "engine/ui/Canvas.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {
	std::string told;

	// Its operations are what the "call" lines name. Leave changes the state from within such a
	// call.
	class Smoker : public Component {
		COMPONENT(Smoker, Component)
		OPERATIONS(ActiveSmoke, Leave)
	public:
		void ActiveSmoke() { told += "smoke "; }
		void Leave() { node->Get<Animator>()->SetTrigger("hide"); }
	};
	REGISTER(Smoker)

	class AnimatorTest : public testing::Test {
	protected:
		void SetUp() override {
			told.clear();
			Files::SetContent(folder);
			Files::MakeFolder(folder + "/resources/Animations");
		}
		void TearDown() override {
			Scenes::Clear();
			Files::SetContent("");
			Files::DeleteFolder(folder);
		}
		// Each test has its own file, since files are read once.
		Animator* Make(const std::string& name, const std::string& text) {
			Files::Write(folder + "/resources/Animations/" + name + ".txt", text);
			// Switched off while it is built: the Animator starts on activation and needs its file
			// name, the icon and the other components by then.
			node->SetActive(false);
			Node::Create("icon", node);
			node->Add<CanvasGroup>();
			node->Add<Smoker>();
			Animator* animator = node->Add<Animator>();
			// The field is set through the type's member list. Its offset counts from the
			// Component, hence the cast before adding it.
			for (const auto& member : animator->GetType().GetMembers()) {
				if (member.name == "animations") {
					*reinterpret_cast<std::string*>(reinterpret_cast<char*>(static_cast<Component*>(animator)) + member.offset) = name;
				}
			}
			node->SetActive(true);
			return animator;
		}
		void Frames(int count) {
			for (int i = 0; i < count; i++) {
				Loop::Step(0.1);
			}
		}
		// The process number keeps test runs at the same time apart.
		std::string folder = (std::filesystem::temp_directory_path() / ("brindle_animator" + std::to_string(getpid()))).string();
		Node* node = Node::Create("row");
	};
}

TEST_F(AnimatorTest, PlaysItsStatesWhenSwitchedOn) {
	Animator* animator = Make("row",
		"# comes and goes\n"
		"show\n"
		"\tscale . 0=0.5 0.2=1\n"
		"\tposition icon 0=-40,8 0.2=0,8\n"
		"\tactive icon 0=no 0.1=yes\n"
		"\tcall 0.1 ActiveSmoke\n"
		"\tnext idle\n"
		"idle loop\n"
		"\trotation icon 0=0 0.2=20\n"
		"\tcall 0 ActiveSmoke\n"
		"hide\n"
		"\talpha . 0=1 0.2=0 OutQuad\n");
	Node* icon = node->GetChild(0);
	EXPECT_EQ(node->GetLocalScale(), Vector3(0.5f, 0.5f, 1)); // at once, so that no frame shows the old pose
	EXPECT_FALSE(icon->IsActive());
	Frames(1);
	EXPECT_EQ(icon->GetAnchoredPosition(), Vector2(-20, 8));
	EXPECT_TRUE(icon->IsActive());
	EXPECT_EQ(told, "smoke ");
	// The second frame reaches 0.2 s, where "show" ends and "idle" makes its call at 0.
	Frames(1);
	EXPECT_EQ(animator->GetState(), "idle");
	// 0.3 s in a loop of 0.2 s is a lap and a half: the turn is at 10 of 20, and the call at 0
	// came once more.
	Frames(3);
	EXPECT_NEAR(icon->GetLocalRotation().z, 10, 1e-3f);
	EXPECT_EQ(told, "smoke smoke smoke ");
	animator->onFinished.Add([](std::string state) { told = state; });
	animator->SetTrigger("dance"); // there is none
	animator->SetTrigger("hide");
	Frames(2);
	EXPECT_EQ(node->Get<CanvasGroup>()->GetAlpha(), 0);
	EXPECT_FALSE(animator->IsPlaying());
	EXPECT_EQ(told, "hide");
	node->SetActive(false);
	node->SetActive(true);
	EXPECT_EQ(animator->GetState(), "show");
}

TEST_F(AnimatorTest, ACallMayChangeTheState) {
	// Both calls are due at 0.1. The first leaves the state, so the second is dropped.
	Animator* animator = Make("leaver", "show loop\n\tcall 0.1 Leave\n\tcall 0.1 ActiveSmoke\nhide\n\tscale . 0=1 1=0\n");
	Frames(2);
	EXPECT_EQ(animator->GetState(), "hide");
	EXPECT_EQ(told, "");
}

TEST_F(AnimatorTest, ALoopWithoutLengthStandsStill) {
	Make("still", "a loop\n\tscale . 0=0.5\n");
	// A frame of 0.1 s at speed 3 spans three billion laps of this loop, too many to walk one by
	// one.
	Make("tiny", "a loop\n\tscale . 0=0.5 0.0000000001=2\n")->SetSpeed(3);
	Frames(2);
	EXPECT_EQ(node->GetLocalScale().x, 2);
}

// One picture takes another's place, and nobody sees two.
TEST_F(AnimatorTest, LoopsCanBeInStep) {
	Node* first = node;
	Make("drummer", "a loop together\n\tscale . 0=0 1=1\n");
	Frames(3);
	// Make works on the current node, so the second one takes its place here.
	node = Node::Create("second");
	Make("drummer", "a loop together\n\tscale . 0=0 1=1\n");
	// Equal before any frame has passed: the newcomer joins at 0.3 s, not at 0.
	EXPECT_EQ(node->GetLocalScale(), first->GetLocalScale());
	Frames(2);
	EXPECT_EQ(node->GetLocalScale(), first->GetLocalScale());
	// Two that both stood still at 0 would be equal as well.
	EXPECT_GT(first->GetLocalScale().x, 0);
}

TEST_F(AnimatorTest, ABadLineIsToldAndLeftOut) {
	std::string log;
	int number = Log::Subscribe([&](const LogMessage& message) { log += message.text + "\n"; });
	auto keyframes = Keyframes::Read("show\n\tscale . 0=1 x=2\n\tscale . 1=1 0=2\n\tfly . 0=1\n\talpha . 0=1 2=0\n", "row");
	// The listener refers to a local string, so it has to go before the test ends.
	Log::Unsubscribe(number);
	// Of the four tracks only alpha is whole, and its last key gives the length of 2.
	EXPECT_EQ(keyframes->states[0].tracks.size(), 1u);
	EXPECT_EQ(keyframes->states[0].length, 2);
	EXPECT_EQ(log, "Animation row, line 2: \"x\" is no number\nAnimation row, line 3: the times must rise\nAnimation row, line 4: nobody knows \"fly\"\n");
}
