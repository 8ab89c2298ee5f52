#include "engine/sound/AudioClip.h"

#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"

#include <map>

AudioClip::AudioClip(std::string name, std::shared_ptr<Sound> sound) : name(std::move(name)), sound(std::move(sound)) {}

AudioClip::~AudioClip() = default;

AudioClip* AudioClip::Get(const std::string& name) {
	static std::map<std::string, std::unique_ptr<AudioClip>> clips;
	const std::string key = Files::Content() + "/" + name; // each test may have a content folder of its own
	auto found = clips.find(key);
	if (found != clips.end()) {
		return found->second.get();
	}
	auto path = Files::Inside(Files::Content() + "/sounds", name);
	for (const char* ending : {".ogg", ".mp3", ".wav"}) {
		if (path && Files::Exists(*path + ending)) {
			AudioClip* clip = new AudioClip(Files::Name(name), std::make_shared<Sound>(name, *path + ending, ""));
			clips[key].reset(clip);
			return clip;
		}
	}
	return nullptr;
}

static AudioClip* Check(AudioClip* clip) {
	if (clip->GetSound()->Open()) {
		return clip;
	}
	delete clip;
	return nullptr;
}

AudioClip* AudioClip::Load(const std::string& path) {
	return Check(new AudioClip(Files::Stem(path), std::make_shared<Sound>(Files::Stem(path), path, "")));
}

AudioClip* AudioClip::Decode(std::string bytes, const std::string& name) {
	return Check(new AudioClip(name, std::make_shared<Sound>(name, "", std::move(bytes))));
}

double AudioClip::GetLength() const {
	sound->Open();
	return sound->GetLength();
}
