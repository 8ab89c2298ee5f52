#include "tools/sounds/Instrument.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace {
	constexpr double SEMITONES = 12; // in an octave

	// From 1 to exactly 0, which comes after 60 dB.
	double GetFall(double time, double seconds) {
		return time >= seconds ? 0 : (std::exp(-6.9 * time / seconds) - 0.001) / 0.999;
	}

	// A sine wave that dies away: the sum of some of them is a bar, a bell or a string.
	class Overtone {
	public:
		Overtone(double hertz, double strength, double seconds) {
			double fade = std::exp(-6.9 / (seconds * SAMPLE_RATE));
			double turn = 2 * PI * hertz / SAMPLE_RATE;
			factor = 2 * fade * std::cos(turn);
			loss = fade * fade;
			beforeLast = -strength * std::sin(turn) / fade;
		}

		double Next() {
			double next = factor * last - loss * beforeLast;
			beforeLast = last;
			last = next;
			return next;
		}

	private:
		double factor;
		double loss;
		double last = 0;
		double beforeLast;
	};

	class Overtones {
	public:
		void Add(double hertz, double strength, double seconds) {
			const double highest = 14000;
			if (hertz <= highest && strength != 0) {
				all.emplace_back(hertz, strength, seconds);
			}
		}
		double Next() {
			double sum = 0;
			for (Overtone& overtone : all) {
				sum += overtone.Next();
			}
			return sum;
		}

	private:
		std::vector<Overtone> all;
	};
}

// What a layer sounds like that goes on by itself: a hiss, or a wave.
class Layer::Source {
public:
	Source(const Layer& layer, const Note& note, Random& random) : layer(layer), random(random), strength(note.strength) {
		hertz = note.hertz * std::exp2(layer.slide / SEMITONES);
		octaves = layer.frequency[0] > 0 ? std::log2(layer.frequency[1] / layer.frequency[0]) : -layer.slide / SEMITONES;
	}

	double Next(double time) { return layer.kind == "noise" ? GetHiss() : GetTone(time); }

private:
	double GetHiss() {
		double sample = random.Next();
		if (layer.grain <= 0) {
			return sample;
		}
		double loudness = std::sqrt(SAMPLE_RATE / std::max(1.0, layer.grain)) * 0.5;
		return (random.Next() + 1) / 2 < layer.grain / SAMPLE_RATE ? sample * loudness : 0;
	}

	double GetTone(double time) {
		double now = hertz;
		if (octaves != 0) {
			now *= std::exp2(octaves * std::min(1.0, time / layer.glide));
		}
		if (layer.vibrato[1] > 0) {
			now *= 1 + 0.0595 * layer.vibrato[1] * std::min(1.0, time / 0.25) * GetSine(layer.vibrato[0] * time);
		}
		double step = now / SAMPLE_RATE;
		place = Advance(place, step);
		modulator += step * layer.modulation[0];
		double sample = GetWave(place, step, time);
		if (layer.detune > 0) {
			double cents = 1200;
			secondPlace = Advance(secondPlace, step * std::exp2(layer.detune / cents));
			sample = 0.6 * (sample + GetWave(secondPlace, step, time));
		}
		return sample;
	}

	static double Advance(double place, double step) {
		place += step;
		return place - std::floor(place);
	}

	double GetWave(double place, double step, double time) const {
		if (layer.wave == "sine") {
			const std::vector<double>& modulation = layer.modulation;
			double push = modulation[1] > 0 ? modulation[1] * strength * GetFall(time, modulation[2]) * GetSine(modulator) / (2 * PI) : 0;
			return GetSine(place + push);
		}
		if (layer.wave == "triangle") {
			return 1 - 4 * std::abs(place - std::floor(place + 0.5));
		}
		if (layer.wave == "saw") {
			return 2 * place - 1 - GetSmoothJump(place, step);
		}
		double half = place + 0.5 - std::floor(place + 0.5);
		return (place < 0.5 ? 1 : -1) + GetSmoothJump(place, step) - GetSmoothJump(half, step); // square
	}

	const Layer& layer;
	Random& random;
	double hertz;
	double octaves; // by which it glides
	double strength;
	double place = 0;
	double secondPlace = 0.37;
	double modulator = 0;
};

// The filters behind it, which move while it sounds.
class Layer::Colour {
public:
	Colour(const Layer& layer, double hertz) : layer(layer), hertz(hertz) {}

	void Tune(double part) {
		Tune(low, layer.lowPass, part);
		Tune(high, layer.highPass, part);
		Tune(band, layer.bandPass, part);
		if (layer.bandPass[0] <= 0 && layer.followsNote) {
			band.Tune(hertz, layer.sharpness);
		}
	}

	double Run(double sample) {
		if (layer.lowPass[0] > 0) {
			sample = low.PassLow(sample);
		}
		if (layer.highPass[0] > 0) {
			sample = high.PassHigh(sample);
		}
		return layer.bandPass[0] > 0 || layer.followsNote ? band.PassBand(sample) : sample;
	}

private:
	void Tune(Filter& filter, const Way& way, double part) const {
		if (way[0] > 0) {
			filter.Tune(way[0] * std::pow(way[1] / way[0], part), layer.sharpness);
		}
	}

	const Layer& layer;
	double hertz;
	Filter low;
	Filter high;
	Filter band;
};

Layer::Layer(const RecipeLine& line) : kind(line.kind) {
	const Options& options = line.options;
	wave = options.GetText("wave", "sine");
	gain = options.GetNumber("gain", 1);
	at = options.GetNumber("at", 0);
	ratio = options.GetNumber("ratio", 1);
	attack = options.GetNumber("attack", 0.002);
	decay = options.GetNumber("decay", 0.2);
	sustain = options.GetNumber("sustain", 0);
	release = options.GetNumber("release", 0);
	length = options.GetNumber("len", 0);
	frequency = options.GetWay("freq", 0);
	glide = options.GetNumber("glide", attack + decay);
	slide = options.GetNumber("slide", 0);
	detune = options.GetNumber("detune", 0);
	vibrato = options.GetList("vib", {0, 0});
	tremolo = options.GetList("trem", {0, 0});
	modulation = options.GetList("fm", {0, 0, 1});
	grain = options.GetNumber("grain", 0);
	followsNote = kind == "noise" && options.Has("ratio");
	sharpness = options.GetNumber("q", 0.8);
	lowPass = options.GetWay("lowpass", 0);
	highPass = options.GetWay("highpass", 0);
	bandPass = options.GetWay("bandpass", 0);
	ratios = options.GetList("ratios", {1});
	strengths = options.GetList("amps", {1});
	decays = options.GetList("decays", {decay});
	pick = options.GetNumber("pick", 0.2);
	brightness = options.GetNumber("bright", 0.5);
	damping = options.GetNumber("damp", 0.3);
}

void Layer::Play(Note note, Random& random, Samples& samples) const {
	note.length = length > 0 ? length : note.length;
	note.hertz = (frequency[0] > 0 ? frequency[0] : note.hertz) * ratio;
	double seconds = GetSeconds(note);
	size_t first = size_t((note.start + at) * SAMPLE_RATE);
	size_t count = size_t(seconds * SAMPLE_RATE) + 1;
	Grow(samples, first + count);
	std::span<float> place(samples.data() + first, count);
	if (IsRinging()) {
		AddRinging(note, place);
	} else {
		AddSteady(note, seconds, random, place);
	}
}

double Layer::GetRinging(const Note& note) const {
	return std::clamp(std::pow(note.hertz / 440, -0.4), 0.5, 1.8);
}

double Layer::GetSeconds(const Note& note) const {
	double seconds = attack + (IsStruck() ? *std::ranges::max_element(decays) : decay);
	if (IsHeld()) {
		return sustain > 0 ? note.length + release : std::min(seconds, note.length + release);
	}
	return IsRinging() ? seconds * GetRinging(note) : seconds;
}

void Layer::AddRinging(const Note& note, std::span<float> samples) const {
	Overtones overtones;
	double ringing = GetRinging(note);
	for (size_t i = 0; IsStruck() && i < ratios.size(); i++) {
		double seconds = decays.at(std::min(i, decays.size() - 1));
		overtones.Add(note.hertz * ratios[i], strengths.at(i) * std::pow(note.strength, i ? 0.7 : 0), seconds * ringing);
	}
	for (int i = 1; !IsStruck() && i <= 22 && i * note.hertz < 9000; i++) {
		double strength = std::sin(PI * i * pick) / std::pow(i, 2.2 - 1.4 * brightness);
		overtones.Add(note.hertz * i * (1 + 0.00008 * i * i), strength, decay / (1 + damping * (i - 1)) * ringing);
	}
	const double end = 400; // samples, in which what is left fades out
	for (size_t i = 0; i < samples.size(); i++) {
		double time = i / SAMPLE_RATE;
		double loudness = time < attack ? time / attack : 1;
		if (IsHeld() && time > note.length) {
			loudness *= GetFall(time - note.length, release);
		}
		loudness *= std::min(1.0, (samples.size() - i) / end);
		samples[i] += float(overtones.Next() * loudness * (gain * note.strength));
	}
}

void Layer::AddSteady(const Note& note, double seconds, Random& random, std::span<float> samples) const {
	Source source(*this, note, random);
	Colour colour(*this, note.hertz * std::exp2(slide / SEMITONES));
	for (size_t i = 0; i < samples.size(); i++) {
		double time = i / SAMPLE_RATE;
		if (i % 16 == 0) { // often enough for the ear
			colour.Tune(time / seconds);
		}
		samples[i] += float(colour.Run(source.Next(time)) * GetSwelling(time, note) * (gain * note.strength));
	}
}

double Layer::GetSwelling(double time, const Note& note) const {
	double loudness = time < attack ? 0.5 - 0.5 * std::cos(PI * time / attack) : sustain + (1 - sustain) * GetFall(time - attack, decay);
	if (IsHeld() && time > note.length) {
		loudness *= GetFall(time - note.length, release);
	}
	if (tremolo[1] > 0) {
		loudness *= 1 - tremolo[1] * (0.5 + 0.5 * GetSine(tremolo[0] * time));
	}
	return loudness;
}

Instruments::Instruments(const std::vector<Recipe>& recipes) {
	for (const Recipe& recipe : recipes) {
		for (const RecipeLine& line : recipe.lines) {
			layers[recipe.name].emplace_back(line);
		}
	}
}

void Instruments::Play(const std::string& name, const Note& note, Random& random, Samples& samples) const {
	auto found = layers.find(name);
	if (found == layers.end()) {
		throw std::runtime_error("no instrument called " + name);
	}
	for (const Layer& layer : found->second) {
		layer.Play(note, random, samples);
	}
}
