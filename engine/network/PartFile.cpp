/*
 * Gathers a download in a part file and renames it onto the target once it is whole. Begin or
 * Continue opens the stream and Add writes to it; then Keep, Leave or Delete ends the work. The
 * note decides whether Leave keeps the part, and FindVersion reads it before a resume.
 */
#include "engine/network/PartFile.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"

#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <utility>

PartFile::PartFile(const std::string& file, std::string url) : file(file), path(file + ".part"), note(path + ".from"), url(std::move(url)) {}

PartFile::~PartFile() {
	Close();
}

std::string PartFile::FindVersion() const {
	if (GetSize() == 0 || !Files::Exists(note)) {
		return "";
	}
	const std::string text = Files::ReadText(note);
	// The note "A\n7" gives "7" for the url "A", and an empty version for another one.
	return text.starts_with(url + "\n") ? text.substr(url.size() + 1) : "";
}

int64_t PartFile::GetSize() const {
	return stream ? std::ftell(stream) : Files::Exists(path) ? Files::Size(path) : 0;
}

void PartFile::Begin(const std::string& version) {
	// The old note goes first and the new one comes last, so that it never stands beside another version's part.
	Files::Delete(note);
	Open("wb");
	if (!version.empty()) {
		Files::Write(note, url + "\n" + version);
	}
}

void PartFile::Continue() {
	Open("ab");
	// Until the first write the position may still be 0, and GetSize reads it with ftell.
	std::fseek(stream, 0, SEEK_END);
}

void PartFile::Open(const char* mode) {
	stream = std::fopen(path.c_str(), mode);
	if (!stream) {
		Fail(path);
	}
}

void PartFile::Add(std::string_view bytes) {
	if (std::fwrite(bytes.data(), 1, bytes.size(), stream) != bytes.size()) {
		Fail(path);
	}
}

void PartFile::Keep() {
	// Syncing comes before the rename, so that a crash can't leave the file's name on unwritten
	// bytes.
	if (std::fflush(stream) != 0 || fsync(fileno(stream)) != 0 || std::rename(path.c_str(), file.c_str()) != 0) {
		Fail(file);
	}
	Close();
	unlink(note.c_str());
}

void PartFile::Leave() {
	Close();
	if (access(note.c_str(), F_OK) != 0) {
		unlink(path.c_str());
	}
}

void PartFile::Delete() {
	Close();
	unlink(note.c_str());
	unlink(path.c_str());
}

void PartFile::Close() {
	if (stream) {
		std::fclose(std::exchange(stream, nullptr));
	}
}

void PartFile::Fail(const std::string& what) {
	throw Error(what + ": " + std::strerror(errno));
}
