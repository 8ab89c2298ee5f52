#include "tools/sounds/Effect.h"

#include "tools/sounds/Voice.h"

#include <algorithm>
#include <cmath>

namespace {
	void AddNotes(const RecipeLine& line, const Instruments& instruments, Random& random, Samples& samples) {
		const Options& options = line.options;
		std::vector<double> notes = options.GetList("notes", {440});
		std::vector<double> times = options.GetList("times");
		std::vector<double> strengths = options.GetList("vels", {1});
		for (size_t i = 0; i < std::max(notes.size(), times.size()); i++) {
			Note note{.hertz = notes[i % notes.size()], .strength = strengths[i % strengths.size()]};
			note.start = times.empty() ? i * options.GetNumber("step", 0) : times[i];
			if (line.kind != "play") {
				Layer(line).Play(note, random, samples); // it has its own gain and place
				continue;
			}
			note.strength *= options.GetNumber("gain", 1);
			note.length = options.GetNumber("len", note.length);
			note.start += options.GetNumber("at", 0);
			instruments.Play(line.words.at(0), note, random, samples);
		}
	}

	void AddRoom(const std::vector<double>& room, Samples& samples) {
		const double loudness = room[0];
		const double seconds = room[1];
		Reverb reverb(seconds);
		samples.resize(samples.size() + size_t(seconds * SAMPLE_RATE));
		for (float& sample : samples) {
			sample += float(loudness * reverb.Run(sample));
		}
	}

	void TakeRumbleOut(Samples& samples) {
		Filter filter;
		filter.Tune(90, 0.7);
		for (float& sample : samples) {
			sample = float(filter.PassHigh(sample));
		}
	}

	// Blends what is too much at the end into the start: no seam.
	void MakeLoop(double seconds, Samples& samples) {
		size_t length = size_t(seconds * SAMPLE_RATE);
		size_t blend = std::min(samples.size() - length, size_t(0.2 * SAMPLE_RATE));
		for (size_t i = 0; i < blend; i++) {
			double turn = PI / 2 * i / blend;
			samples[i] = float(samples[i] * std::sin(turn) + samples[length + i] * std::cos(turn));
		}
		samples.resize(length);
	}

	// Nothing plays over the end of a jingle. Other ends are cut where nobody hears them under the music.
	void Trim(bool isJingle, double longest, Samples& samples) {
		float peak = 0;
		for (float sample : samples) {
			peak = std::max(peak, std::abs(sample));
		}
		size_t end = samples.size();
		while (end > 1 && std::abs(samples[end - 1]) < peak * (isJingle ? 0.008 : 0.03)) {
			end--;
		}
		samples.resize(std::min({samples.size(), end + size_t(0.03 * SAMPLE_RATE), size_t(longest * SAMPLE_RATE)}));
		const size_t room = 150; // 3 ms, so that the encoder can't smear the beginning over the edge
		samples.insert(samples.begin(), room, 0.f);
		size_t fade = std::min(samples.size() / 3, size_t((isJingle ? 0.3 : 0.09) * SAMPLE_RATE));
		for (size_t i = 0; i < fade; i++) {
			samples[samples.size() - 1 - i] *= float(0.5 - 0.5 * std::cos(PI * i / fade));
		}
	}
}

Samples RenderEffect(const Recipe& recipe, const Instruments& instruments, double decibels) {
	Random random(recipe.name);
	Samples samples;
	for (const RecipeLine& line : recipe.lines) {
		if (line.kind == "say") {
			AddVoice(line, random, samples);
		} else {
			AddNotes(line, instruments, random, samples);
		}
	}
	if (std::vector<double> room = recipe.options.GetList("reverb"); room.size() == 2) {
		AddRoom(room, samples);
	}
	TakeRumbleOut(samples);
	if (double seconds = recipe.options.GetNumber("loop", 0); seconds > 0) {
		MakeLoop(seconds, samples);
	} else {
		Trim(recipe.options.Has("longest"), recipe.options.GetNumber("longest", 1.47), samples);
	}
	SetLoudness(samples, decibels);
	return samples;
}
