#pragma once

#include <cstdint>
#include <cstdio>
#include <string>
#include <string_view>

// A download on its way to its file. It grows in a part file beside that, and takes the file's place once it is whole. A note beside
// the part tells its address and version, so that an interrupted download can go on later. What fails raises an Error. Only for
// HttpTransfer.
class PartFile {
public:
	PartFile(const std::string& file, std::string url);
	~PartFile();
	PartFile(const PartFile&) = delete;
	PartFile& operator=(const PartFile&) = delete;

	// The version of what an interrupted download of this address has left; empty when there is nothing to go on with.
	std::string FindVersion() const;
	// How much there is.
	int64_t GetSize() const;

	// Begins anew. Without a version nobody can go on with it later.
	void Begin(const std::string& version);
	// Goes on with what is there.
	void Continue();
	bool IsOpen() const { return stream; }
	void Add(std::string_view bytes);

	// It is whole, and becomes the file.
	void Keep();
	// It isn't, and stays only if a later download can go on with it.
	void Leave();
	void Delete();

private:
	void Open(const char* mode);
	void Close();
	[[noreturn]] static void Fail(const std::string& what);

	const std::string file;
	const std::string path;
	const std::string note;
	const std::string url;
	std::FILE* stream = nullptr;
};
