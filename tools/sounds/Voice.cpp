#include "tools/sounds/Voice.h"

#include <algorithm>
#include <cmath>

namespace {
	// What the mouth does for a letter: its lowest resonances, how much of the voice is heard, and how much air.
	struct Mouth {
		std::array<double, 3> resonances;
		double voice;
		double air;

		bool TakesNextShape() const { return resonances[0] == 0; }
	};
	const std::map<char, Mouth> mouths = {
		{'a', {{740, 1180, 2500}, 1, 0}}, {'A', {{660, 1650, 2450}, 1, 0}}, {'e', {{520, 1850, 2500}, 1, 0}},
		{'i', {{310, 2200, 2950}, 1, 0}}, {'o', {{500, 860, 2400}, 1, 0}}, {'u', {{340, 900, 2250}, 1, 0}},
		{'x', {{500, 1350, 2450}, 1, 0}}, {'m', {{270, 1050, 2200}, 0.6, 0}}, {'n', {{280, 1500, 2400}, 0.6, 0}},
		// These take the shape of the next letter.
		{'h', {{0, 0, 0}, 0.04, 0.5}}, {'-', {{0, 0, 0}, 0, 0}},
	};

	struct Letter {
		const Mouth* mouth;
		double seconds;
		double from; // pitch
		double to;
	};

	std::vector<Letter> ReadLetters(const RecipeLine& line) {
		std::vector<Letter> letters;
		for (const std::string& word : line.words) {
			std::vector<std::string> parts = Split(word, ':');
			std::vector<std::string> pitch = Split(parts.at(2), '>');
			double to = Options::ReadNumber(pitch.back());
			double from = pitch.size() > 1 ? Options::ReadNumber(pitch[0]) : letters.empty() ? to : letters.back().to;
			letters.push_back({&mouths.at(parts[0][0]), Options::ReadNumber(parts[1]), from, to});
		}
		return letters;
	}

	// The resonances of throat and mouth, which move slowly from one shape to the next.
	class Throat {
	public:
		explicit Throat(double size) : size(size) {}

		void Shape(const Mouth& mouth, double pitch) {
			const std::array<double, COUNT> wanted = {mouth.resonances[0], mouth.resonances[1], mouth.resonances[2], 3500, 4500};
			const std::array<double, COUNT> widths = {80, 100, 150, 220, 300};
			for (int i = 0; i < COUNT; i++) {
				Resonance& resonance = resonances[i];
				double& place = resonance.place;
				place = place == 0 ? wanted[i] : place + 0.0115 * (wanted[i] - place);
				double hertz = place * size;
				if (i == 0) {
					hertz = std::max(hertz, pitch * 1.02); // singers open the mouth for high notes
				}
				double fade = std::exp(-PI * (widths[i] + (i == 0 ? 0.25 * pitch : 0)) * size / SAMPLE_RATE);
				resonance.beforeLastPart = -fade * fade;
				resonance.lastPart = 2 * fade * std::cos(2 * PI * hertz / SAMPLE_RATE);
				resonance.part = 1 - resonance.lastPart - resonance.beforeLastPart;
			}
		}

		double Run(double sample) {
			for (Resonance& resonance : resonances) {
				sample = resonance.part * sample + resonance.lastPart * resonance.last + resonance.beforeLastPart * resonance.beforeLast;
				resonance.beforeLast = resonance.last;
				resonance.last = sample;
			}
			return sample;
		}

	private:
		static constexpr int COUNT = 5;
		struct Resonance {
			double place = 0;
			double part = 0;
			double lastPart = 0;
			double beforeLastPart = 0;
			double last = 0;
			double beforeLast = 0;
		};

		double size;
		std::array<Resonance, COUNT> resonances;
	};

	class Speaker {
	public:
		Speaker(const RecipeLine& line, Random& random)
			: random(random), letters(ReadLetters(line)), isFemale(line.options.GetText("who") == "female"),
			  throat((isFemale ? 1.16 : 1) * line.options.GetNumber("high", 1) * line.options.GetNumber("smile", 1)),
			  breath(line.options.GetNumber("breath", 0.05)), roughness(line.options.GetNumber("rough", 0)),
			  brightness(1 - std::exp(-2 * PI * line.options.GetNumber("tone", 5000) / SAMPLE_RATE)) {
			double high = std::pow(line.options.GetNumber("high", 1), 1.5);
			for (Letter& letter : letters) {
				letter.from *= high;
				letter.to *= high;
				seconds += letter.seconds;
			}
			pitch = letters.at(0).from;
		}

		double GetSeconds() const { return seconds; }

		double Next(size_t number) {
			double time = number / SAMPLE_RATE;
			while (current + 1 < letters.size() && time > start + letters[current].seconds) {
				start += letters[current++].seconds;
			}
			if (number % 8 == 0) { // often enough for the ear
				Move(time);
			}
			const Mouth& mouth = *letters[current].mouth;
			bool isOver = time > seconds;
			voice += 0.0022 * ((isOver ? 0 : mouth.voice) - voice);
			air += 0.003 * ((isOver ? 0 : mouth.air + breath * mouth.voice) - air);
			soft += brightness * (GetFlow() - soft);
			double sample = throat.Run(soft);
			dark += 0.2 * (sample - dark);
			return sample + 1.2 * (sample - dark); // small speakers need the upper half
		}

	private:
		void Move(double time) {
			const Letter& letter = letters[current];
			wobble += 0.01 * (random.Next() - wobble);
			double part = std::clamp((time - start) / letter.seconds, 0.0, 1.0);
			pitch = letter.from * std::pow(letter.to / letter.from, part * part * (3 - 2 * part)) * (1 + wobble * (0.07 + 0.18 * roughness));
			throat.Shape(FindShape(), pitch);
		}

		const Mouth& FindShape() const {
			for (size_t i = current; i < letters.size(); i++) {
				if (!letters[i].mouth->TakesNextShape()) {
					return *letters[i].mouth;
				}
			}
			const Mouth& before = *letters[current ? current - 1 : 0].mouth;
			return before.TakesNextShape() ? mouths.at('x') : before;
		}

		// The air that the vocal folds let through: they open and shut with the pitch.
		double GetFlow() {
			const double open = isFemale ? 0.68 : 0.6;
			double step = pitch / SAMPLE_RATE;
			place += step;
			if (place >= 1) {
				place -= 1;
				isOdd = !isOdd;
			}
			double part = place / open;
			double flow = part < 1 ? 2 * part - 3 * part * part : 0;
			double sinceShut = place - open;
			flow += 0.5 * GetSmoothJump(sinceShut - std::floor(sinceShut), step);
			if (isOdd) {
				flow *= 1 - roughness;
			}
			return flow * voice + random.Next() * air * (part < 1 ? 0.5 : 0.25);
		}

		Random& random;
		std::vector<Letter> letters;
		bool isFemale;
		Throat throat;
		double breath;
		double roughness;
		double brightness;
		double seconds = 0;

		size_t current = 0;
		double start = 0; // of the current letter
		double pitch = 0;
		double wobble = 0;
		double place = 0; // in the cycle of the vocal folds
		bool isOdd = false;
		double voice = 0;
		double air = 0;
		double soft = 0;
		double dark = 0;
	};
}

void AddVoice(const RecipeLine& line, Random& random, Samples& samples) {
	Speaker speaker(line, random);
	const double gain = line.options.GetNumber("gain", 1);
	const double end = 1000; // samples, in which it fades out
	size_t count = size_t((speaker.GetSeconds() + 0.05) * SAMPLE_RATE);
	Grow(samples, count);
	for (size_t i = 0; i < count; i++) {
		samples[i] += float(speaker.Next(i) * gain * std::min(1.0, (count - i) / end));
	}
}
