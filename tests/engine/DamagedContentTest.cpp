#include "engine/core/Scenes.h"
#include "engine/drawing/Texture.h"
#include "engine/motion/AnimationState.h"
#include "engine/motion/Keyframes.h"
#include "engine/motion/Skeleton.h"
#include "engine/scene/Template.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/values/Random.h"

#include <gtest/gtest.h>

#include <unistd.h>

#include <memory>

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/common_interface_defs.h>
#endif

namespace {
	// A file as a bad memory card or a broken download leaves it: cut, with wrong bytes, or with a piece twice.
	std::string Damage(std::string bytes, RandomSource& random) {
		int size = int(bytes.size());
		switch (random.Range(0, 4)) {
			case 0: return bytes.substr(0, size_t(random.Range(0, size)));
			case 1: return bytes.insert(size_t(random.Range(0, size)), bytes.substr(size_t(random.Range(0, size)), 40));
			case 2: return bytes.erase(size_t(random.Range(0, size)), size_t(random.Range(1, 40)));
		}
		for (int i = random.Range(1, 20); i > 0; i--) {
			bytes[size_t(random.Range(0, size))] = char(random.Next());
		}
		return bytes;
	}

	void ReadTemplate(const std::string& bytes) {
		Node* original = Template::Read(bytes, "damaged");
		if (original) {
			original->Clone();
			Template::Discard(original);
		}
		Scenes::Clear();
	}
	void ReadSkeleton(const std::string& bytes) {
		auto data = SkeletonData::Read("damaged", [&](const std::string&) { return std::optional(bytes); });
		if (!data) {
			return;
		}
		Skeleton skeleton(data);
		AnimationState state(data);
		for (const SkeletonAnimation& animation : data->animations) {
			state.SetAnimation(0, animation.name, true);
			state.Update(0.3f);
			state.Apply(skeleton);
			skeleton.Shown();
		}
	}
	void ReadPicture(const std::string& bytes) { delete Texture::Decode(bytes, "damaged"); }
	void ReadSound(const std::string& bytes) {
		std::unique_ptr<AudioClip> clip(AudioClip::Decode(bytes, "damaged"));
		if (clip) {
			clip->GetSound()->GetSamples();
		}
	}
	void ReadJson(const std::string& bytes) {
		Guard("JSON", [&] { Json::Parse(bytes, "damaged").ToText(); });
	}
	void ReadAnimation(const std::string& bytes) {
		auto keyframes = Keyframes::Read(bytes, "damaged");
		for (const auto& state : keyframes->states) {
			for (const auto& track : state.tracks) {
				track.GetValue(0.1);
			}
		}
	}
}

// Real files, damaged in hundreds of ways. Whatever comes of them, the game lives on and touches only its own memory.
TEST(DamagedContentTest, NeverStopsTheGame) {
	std::string content = Files::Content();
	Pixels pixels{30, 20, {}};
	for (int i = 0; i < 600; i++) {
		pixels.colors.push_back({uint8_t(i), uint8_t(i / 3), uint8_t(i * 7), uint8_t(i % 5 * 60)});
	}
	std::unique_ptr<Texture> picture(Texture::Make(pixels, "picture"));
	struct Kind {
		const char* name;
		std::string good;
		void (*read)(const std::string& bytes);
		int rounds;
	};
	const Kind kinds[] = {
		{"template", Files::ReadText(Files::Resource("Common/Popup")) + "\t\t\tbtnBuy = Common/ButtonGreen at=1,2 +Button bounces=false\n", ReadTemplate, 300},
		{"scene", Files::ReadText(Files::Resource("Scenes/StartGame")), ReadTemplate, 30},
		{"skeleton", Files::ReadText(Files::Resource("Skeletons/Customers/people")), ReadSkeleton, 300},
		{"animation", Files::ReadText(Files::Resource("Animations/Splash")), ReadAnimation, 300},
		{"atlas", Files::ReadText(content + "/art/ui.json"), ReadJson, 50},
		{"PNG", picture->EncodePng(), ReadPicture, 400},
		{"JPEG", picture->EncodeJpeg(), ReadPicture, 400},
		{"sound", Files::ReadBytes(content + "/sounds/Sound_Click_Button.ogg"), ReadSound, 200},
	};
#ifdef __SANITIZE_ADDRESS__
	__sanitizer_set_report_fd(reinterpret_cast<void*>(intptr_t(dup(STDERR_FILENO))));
#endif
	testing::internal::CaptureStderr(); // thousands of complaints
	Mixer::Get().OpenForTest();
	RandomSource random(1);
	for (const Kind& kind : kinds) {
		SCOPED_TRACE(kind.name);
		ASSERT_FALSE(kind.good.empty());
		for (int i = 0; i < kind.rounds; i++) {
			EXPECT_NO_THROW(kind.read(Damage(kind.good, random)));
		}
	}
	Mixer::Get().Close();
	Template::Clear();
	testing::internal::GetCapturedStderr();
}
