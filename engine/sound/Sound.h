#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>

// The decoded sound of a clip. One thread fills it from the start while others play what is ready.
struct Samples {
	int channels = 0;
	int rate = 0; // for each second
	int64_t count = 0; // for each channel
	std::unique_ptr<int16_t[]> values; // of all channels in turn
	std::atomic<int64_t> ready = 0;
};

// The file behind a clip. Used by the game's thread, and kept alive by the thread that decodes it.
class Sound : public std::enable_shared_from_this<Sound> {
public:
	// The bytes may be left out when there is a path to read them from.
	Sound(std::string name, std::string path, std::string bytes);

	// Reads only the file's head, once. False when it is broken, which is logged.
	bool Open();
	// In seconds.
	double GetLength() const { return rate > 0 ? double(count) / rate : 0; }
	// The decoded sound, which the second thread of the Mixer may still be filling. Null when the file is broken.
	std::shared_ptr<const Samples> GetSamples();

private:
	void Measure();
	void Decode(Samples& samples) const;

	const std::string name;
	const std::string path;
	std::string bytes;
	bool isOpen = false;
	int channels = 0;
	int rate = 0;
	int64_t count = 0;
	std::shared_ptr<Samples> kept;
	std::weak_ptr<Samples> playing; // a long sound's samples live only as long as somebody plays them
};
