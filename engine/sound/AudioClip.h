#pragma once

#include "engine/core/Object.h"

#include <memory>
#include <string>
#include <string_view>

class Sound;

// A sound that can be played: OGG, MP3, WAV or FLAC. Making one costs next to nothing; it is decoded on another thread
// when it is first played. Long ones are kept decoded only while they play.
class AudioClip : public Object {
public:
	// The built-in clip of that name, from content/sounds. Made at first use and kept. Null when there is none.
	static AudioClip* Get(const std::string& name);
	// A clip from a file, or from a file's bytes. It belongs to the caller. Null, and a line in the log, when it can't be read.
	static AudioClip* Load(const std::string& path);
	static AudioClip* Decode(std::string bytes, const std::string& name);
	~AudioClip() override;

	const std::string name;
	// In seconds; 0 when it is broken.
	double GetLength() const;

	// For the mixer.
	std::shared_ptr<Sound> GetSound() const { return sound; }

private:
	AudioClip(std::string name, std::shared_ptr<Sound> sound);
	std::shared_ptr<Sound> sound;
};
