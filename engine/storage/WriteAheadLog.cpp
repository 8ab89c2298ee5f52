#include "engine/storage/WriteAheadLog.h"

#include "engine/storage/Files.h"

#include <cstdint>
#include <cstring>
#include <string_view>

namespace {
	// A head, and then frames: each a head of its own and one page of the database.
	constexpr size_t HEAD = 32;
	constexpr size_t FRAME_HEAD = 24;
	constexpr size_t SUM = 8; // ends both kinds of heads

	uint32_t Number(std::string_view bytes, size_t at) {
		uint32_t number = 0;
		for (size_t i = at; i < at + 4; i++) {
			number = number << 8 | uint8_t(bytes[i]);
		}
		return number;
	}

	// The checksum of everything from the log's beginning on.
	struct Checksum {
		uint32_t first = 0;
		uint32_t second = 0;

		void Add(std::string_view bytes) {
			for (size_t i = 0; i + 8 <= bytes.size(); i += 8) {
				uint32_t pair[2];
				std::memcpy(pair, &bytes[i], sizeof(pair));
				first += pair[0] + second;
				second += pair[1] + first;
			}
		}
		bool Is(std::string_view sum) const { return first == Number(sum, 0) && second == Number(sum, 4); }
	};
}

bool WriteAheadLog::IsDamaged(const std::string& path) {
	const std::string file = Files::Exists(path) ? Files::ReadBytes(path) : "";
	const std::string_view log = file;
	if (log.empty()) {
		return false;
	}
	Checksum checksum;
	checksum.Add(log.substr(0, HEAD - SUM));
	constexpr uint32_t MAGIC = 0x377F0682;
	if (log.size() < HEAD || Number(log, 0) != MAGIC || !checksum.Is(log.substr(HEAD - SUM))) {
		return true;
	}
	const size_t frameSize = FRAME_HEAD + Number(log, 8);
	const std::string_view mark = log.substr(16, 8); // of this log; frames behind its end may be left from the one before
	bool isWhole = true;
	for (size_t at = HEAD; at + frameSize <= log.size(); at += frameSize) {
		std::string_view frame = log.substr(at, frameSize);
		bool isOurs = frame.substr(8, 8) == mark;
		bool endsWrite = Number(frame, 4) != 0;
		if (!isWhole && isOurs && endsWrite) {
			return true;
		}
		checksum.Add(frame.substr(0, 8));
		checksum.Add(frame.substr(FRAME_HEAD));
		isWhole = isWhole && isOurs && checksum.Is(frame.substr(16));
	}
	return false;
}
