#pragma once

#include <cstdint>
#include <cstdlib>
#include <memory>
#include <string>
#include <string_view>

// A picture's pixels as files and the renderer hold them: RGBA, rows from the top down. May be used from any thread.
// Only textures and the painter work with its pixels; everybody else sees Texture and Pixels.
struct Picture {
	int width = 0;
	int height = 0;
	struct FreeBytes {
		void operator()(uint8_t* bytes) const { std::free(bytes); }
	};
	std::unique_ptr<uint8_t[], FreeBytes> bytes;

	// A picture of that size whose pixels are still to be written.
	static Picture Make(int width, int height);
	// A transparent picture. Its memory is taken only as it is written to.
	static Picture MakeEmpty(int width, int height);
	// A PNG or JPEG file, whatever its name says. What is neither, damaged or too large raises an Error with the reason.
	static Picture Decode(std::string_view file);
	// The size alone, from the first bytes of a PNG or JPEG file. Raises the same errors.
	static Picture DecodeSize(std::string_view file);
	// Raises an Error when the file is cut short or changed. Much faster than decoding it.
	static void Check(std::string_view file);

	Picture Copy() const;
	size_t GetSize() const { return size_t(width) * height * 4; }
	uint8_t* GetRow(int y) { return bytes.get() + size_t(y) * width * 4; }
	const uint8_t* GetRow(int y) const { return bytes.get() + size_t(y) * width * 4; }

	// Colours multiplied by alpha, and back.
	void Premultiply();
	void Unpremultiply();
	// Half the width and height, each pixel the mean of four. For premultiplied pictures.
	Picture Halve() const;

	// For pictures that aren't premultiplied. An opaque one has no alpha in the file.
	std::string EncodePng(bool isOpaque = false) const;
	// On white where it is transparent.
	std::string EncodeJpeg(int quality) const;
};
