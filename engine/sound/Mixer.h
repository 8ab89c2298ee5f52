#pragma once

#include "engine/sound/Sound.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

// One sound that is being heard. The game's thread sets the atomic members, the device's thread plays.
class Voice {
public:
	explicit Voice(std::shared_ptr<const Samples> samples, float volume) : volume(volume), samples(std::move(samples)), gain(volume) {}

	std::atomic<float> volume;
	std::atomic<bool> isLooping = false;
	std::atomic<bool> isPaused = false;
	std::atomic<bool> isStopped = false;
	std::atomic<float> fadeSeconds = 0; // how long it fades out when it is stopped
	std::atomic<int64_t> jumpTo = -1; // the sample to go on from; -1 when there is no jump
	std::atomic<bool> isOver = false;
	int GetRate() const { return samples->rate; }

	// Adds its next samples to those of the other voices.
	void Mix(float* stereo, int count);

private:
	const std::shared_ptr<const Samples> samples;
	double position = 0;
	float gain;
};

// Mixes all voices for the sound device. Volumes glide and ends fade within a few milliseconds, so that nothing clicks.
// A second thread opens the device and decodes files. For Audio, AudioPlayer and Sound only.
class Mixer {
public:
	static constexpr int rate = 44100;
	static Mixer& Get();

	void Open();
	void Close();
	// A voice for the sound, to be set up and given to Play. Null without a sound device.
	std::shared_ptr<Voice> Make(Sound& sound, float volume);
	void Play(std::shared_ptr<Voice> voice);
	std::atomic<float> volume = 1;

	// Runs a job on the second thread.
	void DoLater(std::function<void()> job);
	// Called by the device's thread for the next samples.
	void Mix(float* stereo, int count);
	// For tests, which call Mix themselves in place of a device.
	void OpenForTest() { isOpen = true; }

private:
	Mixer() = default;
	~Mixer();
	void OpenDevice();
	void Work();

	std::atomic<bool> isOpen = false;
	unsigned device = 0;
	float gain = 1;
	std::mutex voicesMutex;
	std::vector<std::shared_ptr<Voice>> voices;

	std::mutex jobsMutex;
	std::condition_variable hasJobs;
	std::deque<std::function<void()>> jobs;
	bool isEnding = false;
	std::thread worker;
};
