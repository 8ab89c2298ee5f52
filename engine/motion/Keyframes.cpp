#include "engine/motion/Keyframes.h"

#include "engine/core/Log.h"
#include "engine/motion/Tween.h"
#include "engine/storage/Files.h"
#include "engine/values/Strings.h"

#include <algorithm>
#include <charconv>
#include <iterator>
#include <map>

namespace {
	using Words = std::vector<std::string>;

	float ReadNumber(std::string_view text) {
		float value = 0;
		auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
		if (error != std::errc() || end != text.data() + text.size()) {
			throw Error("\"" + std::string(text) + "\" is no number");
		}
		return value;
	}

	Keyframes::Kind ReadKind(const std::string& word) {
		static const char* const names[] = {"position", "scale", "rotation", "size", "alpha", "active"};
		auto found = std::find(std::begin(names), std::end(names), word);
		if (found == std::end(names)) {
			throw Error("nobody knows \"" + word + "\"");
		}
		return Keyframes::Kind(found - std::begin(names));
	}

	// "0.2=1.05", "0.2=-40,0" or "0.2=yes". A single number stands for both x and y.
	Keyframes::Key ReadKey(std::string_view word) {
		size_t equals = word.find('=');
		std::string_view value = word.substr(equals + 1);
		if (value == "yes" || value == "no") {
			return {ReadNumber(word.substr(0, equals)), Vector2(value == "yes", 0)};
		}
		size_t comma = value.find(',');
		float x = ReadNumber(value.substr(0, comma));
		return {ReadNumber(word.substr(0, equals)), {x, comma == std::string_view::npos ? x : ReadNumber(value.substr(comma + 1))}};
	}

	Keyframes::Track ReadTrack(const Words& words) {
		Keyframes::Track track{ReadKind(words[0]), words.size() > 1 ? words[1] : "", {}, Ease::Linear};
		for (size_t i = 2; i < words.size(); i++) {
			if (Strings::Contains(words[i], "=")) {
				track.keys.push_back(ReadKey(words[i]));
			} else if (EaseFunction ease = Tween::FindEase(words[i])) {
				track.ease = ease;
			} else {
				throw Error("there is no ease \"" + words[i] + "\"");
			}
		}
		if (track.keys.empty()) {
			throw Error("it needs a path and keys");
		}
		if (!std::is_sorted(track.keys.begin(), track.keys.end(), [](const auto& a, const auto& b) { return a.time < b.time; })) {
			throw Error("the times must rise");
		}
		return track;
	}

	void ReadLine(Keyframes& keyframes, const Words& words, bool isIndented) {
		if (!isIndented) {
			if (words.size() > 3 || (words.size() > 1 && words[1] != "loop") || (words.size() > 2 && words[2] != "together")) {
				throw Error("a state has one name, and \"loop\" if it repeats, or \"loop together\"");
			}
			keyframes.states.push_back({});
			keyframes.states.back().name = words[0];
			keyframes.states.back().isLooping = words.size() > 1;
			keyframes.states.back().isTogether = words.size() > 2;
			return;
		}
		if (keyframes.states.empty()) {
			throw Error("it belongs to no state");
		}
		Keyframes::State& state = keyframes.states.back();
		if (words[0] == "next" && words.size() == 2) {
			state.next = words[1];
		} else if (words[0] == "call" && words.size() == 3) {
			state.calls.push_back({ReadNumber(words[1]), words[2]});
			state.length = std::max(state.length, state.calls.back().time);
		} else {
			state.tracks.push_back(ReadTrack(words));
			state.length = std::max(state.length, state.tracks.back().keys.back().time);
		}
	}
}

Vector2 Keyframes::Track::GetValue(double time) const {
	auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.time > time; });
	if (next == keys.begin() || next == keys.end()) {
		return next == keys.end() ? keys.back().value : next->value;
	}
	const Key& before = *std::prev(next);
	if (kind == Kind::Active) {
		return before.value;
	}
	return Lerp(before.value, next->value, ease(float((time - before.time) / (next->time - before.time))));
}

const Keyframes::State* Keyframes::Find(std::string_view name) const {
	auto found = std::find_if(states.begin(), states.end(), [&](const State& state) { return state.name == name; });
	return found != states.end() ? &*found : nullptr;
}

std::shared_ptr<const Keyframes> Keyframes::Read(const std::string& text, const std::string& source) {
	auto keyframes = std::make_shared<Keyframes>();
	if (!Strings::IsText(text)) {
		Log::Error("Animation " + source + " is damaged: it holds no text");
		return keyframes;
	}
	int number = 0;
	for (std::string line : Strings::Split(text, "\n")) {
		number++;
		line.resize(std::min(line.size(), line.find('#')));
		Words words = Strings::SplitAny(line, " \t\r", true);
		if (words.empty()) {
			continue;
		}
		try {
			ReadLine(*keyframes, words, line[0] == '\t' || line[0] == ' ');
		} catch (const Error& error) {
			Log::Error("Animation " + source + ", line " + std::to_string(number) + ": " + error.what());
		}
	}
	for (State& state : keyframes->states) {
		std::stable_sort(state.calls.begin(), state.calls.end(), [](const Call& a, const Call& b) { return a.time < b.time; });
	}
	return keyframes;
}

std::shared_ptr<const Keyframes> Keyframes::Get(const std::string& name) {
	static std::map<std::string, std::shared_ptr<const Keyframes>> all;
	std::string path = Files::Resource("Animations/" + name);
	if (path.empty()) {
		return nullptr;
	}
	auto& keyframes = all[path];
	if (!keyframes) {
		keyframes = Read(Files::ReadText(path), path);
	}
	return keyframes;
}
