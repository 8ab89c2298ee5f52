#pragma once

#include "tools/sounds/Recipe.h"
#include "tools/sounds/Samples.h"

#include <span>

struct Note {
	double hertz = 440;
	double strength = 1;
	double length = 0.2; // seconds for which it is held
	double start = 0;
};

// One of the sounds that make an instrument together. instruments.txt tells what each of its numbers does.
class Layer {
public:
	explicit Layer(const RecipeLine& line);

	void Play(Note note, Random& random, Samples& samples) const;

private:
	using Way = std::array<double, 2>;
	class Source;
	class Colour;

	bool IsStruck() const { return kind == "struck"; }
	bool IsRinging() const { return IsStruck() || kind == "string"; }
	bool IsHeld() const { return sustain > 0 || release > 0; }
	double GetSeconds(const Note& note) const;
	// High bars and strings ring shorter.
	double GetRinging(const Note& note) const;
	void AddRinging(const Note& note, std::span<float> samples) const;
	void AddSteady(const Note& note, double seconds, Random& random, std::span<float> samples) const;
	double GetSwelling(double time, const Note& note) const;

	std::string kind;
	std::string wave;
	double gain;
	double at;
	double ratio;
	double attack;
	double decay;
	double sustain;
	double release;
	double length;
	Way frequency;
	double glide;
	double slide;
	double detune;
	std::vector<double> vibrato;
	std::vector<double> tremolo;
	std::vector<double> modulation;
	double grain;
	bool followsNote; // a hiss at the note's own pitch
	double sharpness;
	Way lowPass;
	Way highPass;
	Way bandPass;
	std::vector<double> ratios;
	std::vector<double> strengths;
	std::vector<double> decays;
	double pick;
	double brightness;
	double damping;
};

class Instruments {
public:
	explicit Instruments(const std::vector<Recipe>& recipes);

	void Play(const std::string& name, const Note& note, Random& random, Samples& samples) const;

private:
	std::map<std::string, std::vector<Layer>> layers;
};
