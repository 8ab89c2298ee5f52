/*
 * Checks the skeleton reader and the playing of its animations. Read turns texts in memory into
 * SkeletonData; the fixture puts an AnimationState on top and writes down each start, completion
 * and event in the order they are told. Update moves time and tells events, while bones and
 * pictures change only when Apply carries the state over to a Skeleton. The last test reads the
 * game's own skeleton files instead.
 */
#include "engine/core/Log.h"
#include "engine/motion/AnimationState.h"
#include "engine/motion/Skeleton.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

#include <map>

// Reads a skeleton from texts in memory and remembers what the log said.
static std::shared_ptr<const SkeletonData> Read(const std::map<std::string, std::string>& files, std::string* complaint = nullptr) {
	// Keeps the last message only. The listener refers to this call's arguments, so it is removed
	// before returning.
	int number = Log::Subscribe([&](const LogMessage& message) {
		if (complaint) {
			*complaint = message.text;
		}
	});
	auto data = SkeletonData::Read("toys/robot.txt", [&](const std::string& path) -> std::optional<std::string> {
		auto file = files.find(path);
		return file == files.end() ? std::nullopt : std::optional(file->second);
	});
	Log::Unsubscribe(number);
	return data;
}

// Places are given for the whole skeleton, not from the parent bone. The three animations cover a
// single run with events, a loop that moves only the body, and one without length.
static const char* const robot = R"(
bone body at 0 100
bone arm in body at 30 150
picture head hand
slot head on body show head
slot hand on arm show hand
skin gold
	head as head_gold
animation wave 1
	arm turn 0: 0 linear, 1: 90
	hand show 0.5: nothing
	event 0: begin, 0.5: sound "Beep" 3, 1: end
animation rest 2 loop
	body move 0: 0 0, 1: 0 10, 2: 0 0
animation still 0
)";

class SkeletonTest : public testing::Test {
protected:
	void SetUp() override {
		data = Read({{"toys/robot.txt", robot}});
		ASSERT_TRUE(data);
		state = std::make_shared<AnimationState>(data);
		state->onStart.Add([this](TrackEntry& entry) { heard += "start " + entry.Name() + "; "; });
		state->onComplete.Add([this](TrackEntry& entry) { heard += "complete " + entry.Name() + "; "; });
		state->onEvent.Add([this](TrackEntry&, const SkeletonEvent& event) { heard += event.name + "; "; });
	}
	// Empties the record, so that each check sees only what is new.
	std::string Heard() { return std::exchange(heard, ""); }
	std::string After(float seconds) {
		state->Update(seconds);
		return Heard();
	}

	std::shared_ptr<const SkeletonData> data;
	std::shared_ptr<AnimationState> state;
	std::string heard;
};

TEST_F(SkeletonTest, TellsStartOnceAndCompleteForEachCycle) {
	auto entry = state->SetAnimation(0, "rest", true);
	// The start is told by SetAnimation itself, before any update.
	EXPECT_EQ(Heard(), "start rest; ");
	EXPECT_EQ(After(1.9f), "");
	EXPECT_FALSE(entry->IsComplete());
	EXPECT_EQ(After(0.2f), "complete rest; ");
	// From 2.1 s to 6.1 s the loop of 2 s ends twice, at 4 and at 6.
	EXPECT_EQ(After(4), "complete rest; complete rest; ");
	EXPECT_TRUE(entry->IsComplete());

	entry = state->SetAnimation(0, "wave", false);
	// An update leaves out events at its very end: the sound at 0.5 waits for the next one. At the
	// animation's end nothing follows, so "end" is told there, before the completion.
	EXPECT_EQ(After(0.5f), "start wave; begin; ");
	EXPECT_EQ(After(0.7f), "sound; end; complete wave; ");
	EXPECT_EQ(After(5), "");
	EXPECT_EQ(state->Current(0), entry);
	// A finished entry stays on its track and holds its last moment.
	EXPECT_FLOAT_EQ(entry->Time(), 1);
}

TEST_F(SkeletonTest, EachEventOfALoopIsToldOnce) {
	state->SetAnimation(0, "wave", true);
	for (int i = 0; i < 300; i++) {
		state->Update(1 / 100.f);
	}
	// 300 steps of 0.01 may add up to slightly less than 3. This bit more surely begins the fourth
	// lap.
	state->Update(0.001f);
	std::string cycle = "begin; sound; end; complete wave; ";
	EXPECT_EQ(Heard(), "start wave; " + cycle + cycle + cycle + "begin; ");
}

TEST_F(SkeletonTest, CompletesAtSpeedZeroWhenSetToTheEnd) {
	auto entry = state->SetAnimation(0, "wave", false);
	entry->speed = 0;
	entry->end = 0.6f;
	Heard();
	EXPECT_EQ(After(1), "");
	// A jump completes the entry but doesn't tell the events it passes over.
	entry->SetTime(entry->end);
	EXPECT_EQ(After(1), "complete wave; ");
	EXPECT_EQ(After(1), "");
	// Going back makes it able to complete again.
	entry->SetTime(0);
	EXPECT_FALSE(entry->IsComplete());
	entry->speed = 1;
	// The end was set to 0.6, so the event at 1 is never reached.
	EXPECT_EQ(After(1), "begin; sound; complete wave; ");

	state->SetAnimation(0, "still", false);
	// Without length it is complete even after an update of no time.
	EXPECT_EQ(After(0), "start still; complete still; ");
	EXPECT_EQ(After(1), "");
}

TEST_F(SkeletonTest, StartListenersSetSpeedAndEndBeforeTheEntryMoves) {
	// Runs inside SetAnimation, when the entry is already current but hasn't moved. It also sets
	// the queued entry's speed later on.
	state->onStart.Add([&](TrackEntry& entry) {
		EXPECT_EQ(state->Current(0).get(), &entry);
		EXPECT_EQ(entry.Time(), 0);
		entry.speed = 2;
		entry.end = 0.5f;
	});
	state->SetAnimation(0, "rest", false);
	auto queued = state->AddAnimation(0, "wave", false);
	EXPECT_EQ(state->Current(0)->Next(), queued);
	// At speed 2 the first entry needs 0.25 s to reach 0.5. The remaining 0.1 s, doubled again,
	// puts the next one at 0.2.
	state->Update(0.35f); // 0.1 s are left for the next one
	EXPECT_EQ(state->Current(0), queued);
	EXPECT_NEAR(queued->Time(), 0.2f, 1e-5f);
}

TEST_F(SkeletonTest, ListenersMaySetOtherAnimations) {
	bool played = false;
	state->onStart.Add([&](TrackEntry& entry) {
		if (entry.Name() == "still") {
			state->SetAnimation(0, "wave", false);
			EXPECT_EQ(entry.Name(), "still"); // still valid though replaced
		}
	});
	std::string own;
	state->SetAnimation(0, "rest", true)->onComplete.Add([&](TrackEntry& entry) {
		state->SetAnimation(0, "still", false);
		own = entry.Name();
		played = true;
	});
	// The entry's own listener runs before the state's, so both new starts are told before
	// "complete rest". Ten laps would fit into 20 s, but the replaced entry tells no more than
	// one, and the rest of the time isn't given to "wave".
	EXPECT_EQ(After(20), "start rest; start still; start wave; complete rest; ");
	EXPECT_TRUE(played);
	EXPECT_EQ(own, "rest");
	EXPECT_EQ(state->Current(0)->Name(), "wave");
	EXPECT_EQ(state->Current(0)->Time(), 0);

	// The whole state may go while it tells something.
	state->onComplete.Add([&](TrackEntry&) { state = nullptr; });
	// Held here because the listener above lets go of the state in the middle of Update. The entry
	// must outlive it.
	auto entry = state->Current(0);
	state->Update(1);
	EXPECT_EQ(entry->Name(), "wave");
}

TEST_F(SkeletonTest, QueueFollowsACycle) {
	state->SetAnimation(0, "rest", true);
	state->Update(3);
	// Queued at 3 s behind a loop of 2 s, it waits until the running lap ends at 4 s.
	state->AddAnimation(0, "wave", false);
	EXPECT_EQ(After(0.9f), "start rest; complete rest; ");
	EXPECT_EQ(After(0.2f), "complete rest; start wave; begin; ");
	state->ClearTrack(0);
	EXPECT_FALSE(state->Current(0));
	EXPECT_EQ(After(1), "");
	EXPECT_THROW(state->SetAnimation(0, "fly", false), Error);
}

TEST_F(SkeletonTest, KeepsWhatAnAnimationDoesNotKey) {
	Skeleton skeleton(data);
	auto hand = data->FindBone("arm");
	state->SetAnimation(0, "wave", false);
	state->Update(1);
	state->Apply(skeleton);
	ASSERT_EQ(skeleton.Shown().size(), 1u); // the hand shows nothing
	// The arm stands at 30, 150 and is turned by 90 degrees, so 10 along it points straight up.
	EXPECT_EQ(skeleton.PlaceOf(hand).Point({10, 0}), Vector2(30, 160));

	state->SetAnimation(0, "rest", true);
	state->Update(1);
	state->Apply(skeleton);
	// "rest" lifts the body by 10 and has no keys for the arm or the hand: the turn stays, and so
	// does the hidden picture.
	EXPECT_EQ(skeleton.PlaceOf(hand).Point({10, 0}), Vector2(30, 170));
	EXPECT_EQ(skeleton.Shown().size(), 1u);

	// Brings the hand's picture back but leaves the bones: below, the arm is still lifted to 160,
	// and only the flip turns 30 into -30.
	skeleton.SetPicturesToSetupPose();
	skeleton.SetSkin("gold");
	skeleton.flipX = true;
	ASSERT_EQ(skeleton.Shown().size(), 2u);
	EXPECT_EQ(skeleton.Shown()[0].sprite, "head_gold");
	EXPECT_EQ(skeleton.Shown()[1].place.origin, Vector2(-30, 160));
}

TEST(SkeletonReaderTest, BuildsOnAnotherFile) {
	auto data = Read({{"toys/robot.txt", "use base\nsprites robot_\nbone arm at 50 150\nslot hat on body under hand show head\n"
										 "animation wave\n\tbody turn 0: 5\nanimation rest 3 anew\n"},
					  {"toys/base.txt", robot}});
	ASSERT_TRUE(data);
	EXPECT_EQ(data->pictures[data->FindPicture("head")].sprite, "robot_head");
	// 50, 150 in the file, less the body's 0, 100: a pose is kept relative to its parent.
	EXPECT_EQ(data->bones[data->FindBone("arm")].pose.position, Vector2(50, 50));
	// "under hand" puts the hat before the hand in the drawing order, between the two slots of the
	// base file.
	EXPECT_EQ(data->slots[1].name, "hat");
	const SkeletonAnimation* wave = data->FindAnimation("wave");
	ASSERT_EQ(wave->timelines.size(), 3u);
	// The hat has moved the hand from slot 1 to 2, so timelines read from the base file must
	// follow it.
	EXPECT_EQ(wave->timelines[1].target, data->FindSlot("hand"));
	// "anew" drops the keys of the base file, where "wave" added to them.
	EXPECT_EQ(data->FindAnimation("rest")->timelines.size(), 0u);
}

TEST(SkeletonReaderTest, MistakesGiveFileLineAndReason) {
	// Empty lines and remarks count as lines. Keys that go on after a comma are reported at the
	// line where they began.
	struct {
		const char* text;
		const char* complaint;
	} cases[] = {
		{"bone a\n\n# fine\nbone b in c", "toys/robot.txt:4: there is no bone \"c\""},
		{"bones a", "toys/robot.txt:1: \"bones\" is unknown; a line begins with use, sprites, sheet, mix, bone, picture, slot, skin or animation"},
		{"use me", "toys/robot.txt:1: \"toys/me.txt\" can't be found"},
		{"use robot", "toys/robot.txt:1: \"toys/robot.txt\" uses itself"},
		{"bone a at 1", "toys/robot.txt:1: a position is missing"},
		{"bone a at 1 x", "toys/robot.txt:1: \"x\" should be a position, a number"},
		{"bone a\nslot b on a color red", "toys/robot.txt:2: \"red\" should be a colour such as #FF8800 or #FF880080"},
		{"bone a\nanimation b 1\n\ta turn 0: 1,\n\t\t0: 2", "toys/robot.txt:3: keys stand in the order of time"},
		{"bone a\nanimation b 1\n\ta turn 0: 1,", "toys/robot.txt:3: a time is missing"},
		{"bone a\nanimation b 1\n\ta turn 2: 1", "toys/robot.txt:3: the animation ends before this key"},
		{"bone a\nanimation b 1\n\ta spin 0: 1", "toys/robot.txt:3: \"spin\" can't change; a bone has move, turn and scale, a slot color, alpha, show and layer"},
		{"bone a\n\ta turn 0: 1", "toys/robot.txt:2: only the lines of a skin or an animation are indented"},
	};
	for (const auto& test : cases) {
		std::string complaint;
		EXPECT_FALSE(Read({{"toys/robot.txt", test.text}}, &complaint)) << test.text;
		EXPECT_EQ(complaint, test.complaint);
	}
}

// Every skeleton that comes with the game can be read, and the build has packed all its pictures.
TEST(SkeletonFilesTest, AreWhole) {
	std::string folder = Files::Content() + "/resources/Skeletons";
	// All sprite lists in one text, so a picture may be in any of them.
	std::string sprites;
	for (const std::string& file : Files::ListFiles(Files::Content() + "/art")) {
		sprites += file.ends_with(".json") ? Files::ReadText(Files::Content() + "/art/" + file) : "";
	}
	int customers = 0;
	for (const std::string& file : Files::ListAllFiles(folder)) {
		auto data = SkeletonData::ReadFile(folder + "/" + file);
		ASSERT_TRUE(data) << file;
		// These files need only be readable; the pictures, animations and skins below are asked of
		// single customers.
		if (!file.starts_with("Customers/") || file.ends_with("/people.txt")) {
			continue;
		}
		customers++;
		for (const SkeletonPicture& picture : data->pictures) {
			// With the quotes and the colon a name matches as a whole key: "head" isn't found in
			// "head_gold".
			EXPECT_NE(sprites.find('"' + picture.sprite + "\":"), std::string::npos) << file << " shows " << picture.sprite;
		}
		for (const char* name : {"walk", "idle", "sad", "angry", "happy", "walkAngry"}) {
			EXPECT_TRUE(data->FindAnimation(name)) << file << " lacks " << name;
		}
		EXPECT_GE(data->FindSkin("skin3"), 0) << file;
	}
	// An empty or misplaced folder would otherwise pass without a single check.
	EXPECT_GE(customers, 8);
}
