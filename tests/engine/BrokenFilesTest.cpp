#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/drawing/Sprite.h"
#include "engine/motion/Animator.h"
#include "engine/motion/SkeletonView.h"
#include "engine/scene/Template.h"
#include "engine/sound/AudioClip.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/values/Random.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

namespace {
	struct Dish {
		int price = 1;
		RECORD(price)
	};

	std::string Garbage() {
		RandomSource random(5);
		std::string bytes;
		for (int i = 0; i < 3000; i++) {
			bytes += char(random.Next());
		}
		return bytes;
	}

	// Loads what a file of that kind holds, twice, as a game would that doesn't know that it is broken.
	void UseTemplate(const std::string& name) {
		EXPECT_FALSE(Template::Make(name));
		Template::Discard(Template::Read("shop\n\tbtnBuy = " + name + " at=3,4\n", "shop"));
	}
	void UseScene(const std::string& name) { EXPECT_TRUE(Template::BuildScene(name)); }
	void UseSkeleton(const std::string& name) {
		for (int i = 0; i < 2; i++) {
			Node* node = Node::Create("part");
			node->Add<SkeletonView>()->SetData(name, "none");
			auto entry = node->Get<SkeletonView>()->GetState()->SetAnimation(0, "cook", false);
			EXPECT_EQ(entry->Name(), "cook");
			EXPECT_GT(entry->Length(), 0);
		}
	}
	void UseAnimation(const std::string& name) {
		EXPECT_TRUE(Keyframes::Get(name)->states.empty());
		EXPECT_TRUE(Keyframes::Get(name)->states.empty());
	}
	void UseAtlas(const std::string& name) {
		EXPECT_FALSE(Atlas::FindSprite(name + "/heart"));
		EXPECT_FALSE(Atlas::FindSprite(name + "/gem"));
	}
	void UsePicture(const std::string& name) { EXPECT_FALSE(Texture::Load(Files::Content() + "/" + name + ".png")); }
	void UseJson(const std::string& name) {
		std::string path = Files::Content() + "/" + name + ".json";
		EXPECT_FALSE(Guard("the menu", [&] { Json::Read<Dish>(Files::ReadText(path), path); }));
	}
	void UseSound(const std::string& name) {
		AudioClip* clip = AudioClip::Get(name);
		ASSERT_TRUE(clip);
		EXPECT_EQ(clip->GetLength(), 0);
		EXPECT_EQ(AudioClip::Get(name)->GetLength(), 0);
	}
}

// Whatever is wrong with one file: one line that names it and says why, and the game goes on without it.
TEST(BrokenFilesTest, GiveOneLineEachAndTheGameGoesOn) {
	struct Case {
		const char* folder;
		const char* file;
		std::string bytes;
		void (*use)(const std::string& name);
		const char* reason;
	};
	const Case cases[] = {
		{"resources", "garbage.txt", Garbage(), UseTemplate, "it holds no text"},
		{"resources", "empty.txt", "", UseTemplate, "holds no object"},
		{"resources/Scenes", "garbage.txt", Garbage(), UseScene, "it holds no text"},
		{"resources/Skeletons", "garbage.txt", Garbage(), UseSkeleton, "it holds no text"},
		{"resources/Skeletons", "short.txt", "bone a\nanimation b 1\n\ta turn 0: 1,", UseSkeleton, ":3: a time is missing"},
		{"resources/Animations", "garbage.txt", Garbage(), UseAnimation, "it holds no text"},
		{"art", "garbage.json", Garbage(), UseAtlas, ":1:1: expected a value"},
		{"art", "pageless.json", R"({"pages": ["pageless.png"]})", UseAtlas, "it does not exist"},
		{"sounds", "garbage.ogg", Garbage(), UseSound, "Format not recognised"},
		{"sounds", "empty.ogg", "", UseSound, "Format not recognised"},
		{"", "garbage.png", Garbage(), UsePicture, "neither PNG nor JPEG"},
		{"", "short.png", "\x89PNG\r\n\x1a\n", UsePicture, "beyond end"},
		{"", "short.json", "{\"price\": 5", UseJson, ":1:12: expected ',' or '}'"},
		{"", "garbage.json", Garbage(), UseJson, ":1:1: expected a value"},
	};
	for (const Case& each : cases) {
		SCOPED_TRACE(std::string(each.folder) + "/" + each.file);
		TestFolder content;
		Files::SetContent(content);
		Files::MakeFolder(content / each.folder);
		Files::Write(Files::Join(content / each.folder, each.file), each.bytes);
		LogLines log;
		std::string name = Files::Stem(each.file);
		each.use(name);
		EXPECT_EQ(log.Count(), 1u) << log.Text();
		EXPECT_EQ(log.Count(name), 1u) << log.Text();
		EXPECT_EQ(log.Count(each.reason), 1u) << log.Text();
		Scenes::Clear();
		Template::Clear();
		Atlas::UnloadAll();
	}
	Files::SetContent("");
}
