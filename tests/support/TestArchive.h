#pragma once

#include "engine/storage/Files.h"
#include "tests/support/TestFolder.h"

#include <zip.h>
#include <zlib.h>

#include <map>
#include <stdexcept>
#include <string>

// A zip archive with these files, as a server would send it. Their names may be as bad as a test needs.
inline std::string MakeTestArchive(const std::map<std::string, std::string>& files) {
	TestFolder folder;
	std::string path = folder / "archive.zip";
	zip_t* archive = zip_open(path.c_str(), ZIP_CREATE, nullptr);
	for (const auto& [name, bytes] : files) {
		zip_file_add(archive, name.c_str(), zip_source_buffer(archive, bytes.data(), bytes.size(), 0), 0);
	}
	if (zip_close(archive) != 0) {
		throw std::runtime_error("the test's archive can't be made");
	}
	return Files::ReadBytes(path);
}

// As a server packs its answers.
inline std::string Zipped(const std::string& text) {
	z_stream stream{};
	deflateInit2(&stream, 9, Z_DEFLATED, 15 + 16, 8, Z_DEFAULT_STRATEGY);
	std::string zipped(deflateBound(&stream, text.size()) + 32, '\0');
	stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
	stream.avail_in = uInt(text.size());
	stream.next_out = reinterpret_cast<Bytef*>(zipped.data());
	stream.avail_out = uInt(zipped.size());
	deflate(&stream, Z_FINISH);
	zipped.resize(stream.total_out);
	deflateEnd(&stream);
	return zipped;
}