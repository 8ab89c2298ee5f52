#include "engine/sound/Sound.h"

#include "engine/core/Log.h"
#include "engine/sound/Mixer.h"
#include "engine/storage/Files.h"

#include <algorithm>
#include <cstring>
#include <sndfile.h>

namespace {
	const double longestKept = 10;    // seconds; a minute of music takes 10 MB
	const double longestAllowed = 1800;
	const int highestRate = 192000;
	const double fewestBytes = 40; // for a second; even silence takes more. A damaged file may claim any length

	// A sound file in memory, as libsndfile reads it.
	struct Reader {
		const std::string& bytes;
		sf_count_t at = 0;
		SF_INFO info{};
		SNDFILE* file = nullptr;

		explicit Reader(const std::string& bytes) : bytes(bytes) {
			SF_VIRTUAL_IO io = {GetSize, Seek, Read, nullptr, Tell};
			file = sf_open_virtual(&io, SFM_READ, &info, this);
		}
		~Reader() { sf_close(file); }
		Reader(const Reader&) = delete;

		static sf_count_t GetSize(void* self) { return sf_count_t(static_cast<Reader*>(self)->bytes.size()); }
		static sf_count_t Tell(void* self) { return static_cast<Reader*>(self)->at; }
		static sf_count_t Seek(sf_count_t offset, int from, void* self) {
			auto& reader = *static_cast<Reader*>(self);
			sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? reader.at : GetSize(self);
			reader.at = std::clamp<sf_count_t>(start + offset, 0, GetSize(self));
			return reader.at;
		}
		static sf_count_t Read(void* to, sf_count_t count, void* self) {
			auto& reader = *static_cast<Reader*>(self);
			count = std::clamp<sf_count_t>(count, 0, GetSize(self) - reader.at);
			std::memcpy(to, reader.bytes.data() + reader.at, size_t(count));
			reader.at += count;
			return count;
		}
	};
}

Sound::Sound(std::string name, std::string path, std::string bytes)
	: name(std::move(name)), path(std::move(path)), bytes(std::move(bytes)) {}

bool Sound::Open() {
	if (!isOpen) {
		isOpen = true;
		try {
			Measure();
		} catch (const std::exception& error) {
			Log::Error("Can't play the sound " + (path.empty() ? name : path) + ": " + error.what());
		}
	}
	return rate > 0;
}

void Sound::Measure() {
	if (bytes.empty() && !path.empty()) {
		bytes = Files::ReadBytes(path);
	}
	Reader reader(bytes);
	if (!reader.file) {
		throw Error(sf_strerror(nullptr));
	}
	const SF_INFO& info = reader.info;
	if (info.frames <= 0 || info.samplerate <= 0 || info.channels <= 0) {
		throw Error("it is empty");
	}
	if (info.channels > 2 || info.frames / double(info.samplerate) > longestAllowed) {
		throw Error("it has more than two channels or half an hour");
	}
	double seconds = info.frames / double(info.samplerate);
	if (info.samplerate > highestRate || seconds > 10 + double(bytes.size()) / fewestBytes) {
		throw Error("it claims to be longer than it can be");
	}
	channels = info.channels;
	count = info.frames;
	rate = info.samplerate;
}

std::shared_ptr<const Samples> Sound::GetSamples() {
	std::shared_ptr<Samples> samples = playing.lock();
	if (samples || !Open()) {
		return samples;
	}
	samples = std::make_shared<Samples>();
	samples->channels = channels;
	samples->rate = rate;
	samples->count = count;
	samples->values = std::make_unique_for_overwrite<int16_t[]>(size_t(count) * channels);
	playing = samples;
	if (GetLength() <= longestKept) {
		kept = samples;
	}
	Mixer::Get().DoLater([self = shared_from_this(), samples] { self->Decode(*samples); });
	return samples;
}

void Sound::Decode(Samples& samples) const {
	Reader reader(bytes);
	int64_t done = 0;
	while (reader.file && done < samples.count) {
		int64_t wanted = std::min<int64_t>(samples.count - done, 8192);
		int64_t got = sf_readf_short(reader.file, samples.values.get() + done * samples.channels, wanted);
		if (got <= 0) {
			break;
		}
		done += got;
		samples.ready.store(done, std::memory_order_release);
	}
	if (done < samples.count) {
		Log::Error("The sound " + (path.empty() ? name : path) + " is damaged after " + std::to_string(done / samples.rate) + " seconds");
		std::fill(samples.values.get() + done * samples.channels, samples.values.get() + samples.count * samples.channels, int16_t(0));
		samples.ready.store(samples.count, std::memory_order_release);
	}
}
