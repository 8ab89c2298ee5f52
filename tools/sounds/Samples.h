#pragma once

#include <cstdint>
#include <string>
#include <vector>

// A sound as a row of numbers from -1 to 1, and the bricks that all others are built of.
using Samples = std::vector<float>;

constexpr double SAMPLE_RATE = 44100;
constexpr double PI = 3.14159265358979323846;

// Makes room for that many samples.
void Grow(Samples& samples, size_t count);

double FromDecibels(double decibels);
double GetLoudness(const Samples& samples);
// Of the loudest 0.4 seconds: neither a long tail nor a quiet start makes a clip louder. The few peaks that would pass -2 dBFS
// are rounded off.
void SetLoudness(Samples& samples, double decibels);

// The same numbers from -1 to 1 on every run.
class Random {
public:
	explicit Random(const std::string& seed);
	double Next();

private:
	uint32_t state;
};

// A wave is seen by its place in the cycle, from 0 to 1.
double GetSine(double place);
// What makes a jump at place 0 less harsh, for a wave that goes on by `step` with each sample (PolyBLEP).
double GetSmoothJump(double place, double step);

// A state-variable filter.
class Filter {
public:
	void Tune(double hertz, double sharpness);
	double PassLow(double sample) { return Run(sample).low; }
	double PassHigh(double sample) { return Run(sample).high; }
	double PassBand(double sample) { return Run(sample).band * width; }

private:
	struct Bands {
		double low;
		double band;
		double high;
	};
	Bands Run(double sample);

	double first = 0;
	double second = 0;
	double pitch = 0;
	double width = 1;
};

// A room: eight damped echoes into three that blur them.
class Reverb {
public:
	// The second ear hears all a few samples later.
	explicit Reverb(double seconds, int delay = 0);
	double Run(double sample);

private:
	struct Echo {
		Samples line;
		size_t at = 0;
		double feedback = 0;
		double dull = 0;

		void Keep(double sample);
	};
	std::vector<Echo> echoes;
	std::vector<Echo> blurs;
};
