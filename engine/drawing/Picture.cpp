#include "engine/drawing/Picture.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <cstring>
#include <new>
#include <png.h>
#include <turbojpeg.h>
#include <zlib.h>

namespace {
	// In pixels. No phone draws a larger picture, and a few bytes from outside must not claim all memory.
	constexpr int LONGEST_SIDE = 8192;

	void CheckSize(uint32_t width, uint32_t height) {
		if (width == 0 || height == 0 || width > LONGEST_SIDE || height > LONGEST_SIDE) {
			throw Error("a picture of " + std::to_string(width) + " x " + std::to_string(height) + " pixels can't be drawn");
		}
	}

	bool IsPng(std::string_view file) {
		return file.starts_with("\x89PNG");
	}

	bool IsJpeg(std::string_view file) {
		return file.starts_with("\xff\xd8\xff");
	}

	// What libpng holds for one picture, freed at the end of the scope.
	struct PngImage : png_image {
		PngImage() : png_image{} { version = PNG_IMAGE_VERSION; }
		~PngImage() { png_image_free(this); }
		PngImage(const PngImage&) = delete;
		PngImage& operator=(const PngImage&) = delete;
	};

	Picture DecodePng(std::string_view file, bool onlySize) {
		PngImage image;
		if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) {
			throw Error(image.message);
		}
		CheckSize(image.width, image.height);
		if (onlySize) {
			return {int(image.width), int(image.height), nullptr};
		}
		Picture picture = Picture::Make(image.width, image.height);
		image.format = PNG_FORMAT_RGBA;
		if (!png_image_finish_read(&image, nullptr, picture.bytes.get(), 0, nullptr)) {
			throw Error(image.message);
		}
		return picture;
	}

	// What libjpeg-turbo holds for one picture, freed at the end of the scope.
	using JpegHandle = std::unique_ptr<void, int (*)(tjhandle)>;

	// Whether the file ends before its picture does, which would be grey there. A mark begins each layer of the picture, and another
	// one stands at the end.
	bool IsCutShort(std::string_view jpeg) {
		const size_t end = jpeg.rfind("\xff\xd9");
		const size_t lastLayer = jpeg.rfind("\xff\xda");
		return end == std::string_view::npos || (lastLayer != std::string_view::npos && lastLayer > end);
	}

	Picture DecodeJpeg(std::string_view file, bool onlySize) {
		const JpegHandle jpeg(tjInitDecompress(), tjDestroy);
		auto* bytes = reinterpret_cast<const unsigned char*>(file.data());
		int width = 0, height = 0, colors = 0, kind = 0;
		tjDecompressHeader3(jpeg.get(), bytes, file.size(), &width, &height, &colors, &kind);
		if (width == 0) { // only then it has failed: it also complains of rare kinds that can be read
			throw Error(tjGetErrorStr2(jpeg.get()));
		}
		CheckSize(width, height);
		if (onlySize) {
			return {width, height, nullptr};
		}
		Picture picture = Picture::Make(width, height);
		const bool isWhole = tjDecompress2(jpeg.get(), bytes, file.size(), picture.bytes.get(), width, 0, height, TJPF_RGBA, 0) == 0;
		if (!isWhole && tjGetErrorCode(jpeg.get()) != TJERR_WARNING) { // most of what it only warns of can't be seen
			throw Error(tjGetErrorStr2(jpeg.get()));
		}
		if (!isWhole && IsCutShort(file)) {
			throw Error("it is cut short");
		}
		return picture;
	}

	Picture DecodeAny(std::string_view file, bool onlySize) {
		if (IsPng(file)) {
			return DecodePng(file, onlySize);
		}
		if (IsJpeg(file)) {
			return DecodeJpeg(file, onlySize);
		}
		throw Error(file.empty() ? "the file is empty" : "it is neither PNG nor JPEG");
	}

	uint32_t ReadNumber(std::string_view file, size_t place) {
		uint32_t number = 0;
		for (size_t i = place; i < place + 4; i++) {
			number = number << 8 | uint8_t(file[i]);
		}
		return number;
	}

	// A PNG file is a row of chunks: length, name, content, and a sum of the two last.
	void CheckPng(std::string_view file) {
		constexpr size_t SIGNATURE = 8;
		constexpr size_t AROUND = 12; // bytes of a chunk besides its content
		for (size_t at = SIGNATURE; at + AROUND <= file.size();) {
			size_t length = ReadNumber(file, at);
			if (length > file.size() - at - AROUND) {
				break;
			}
			std::string_view summed = file.substr(at + 4, length + 4);
			if (crc32_z(0, reinterpret_cast<const Bytef*>(summed.data()), summed.size()) != ReadNumber(file, at + 8 + length)) {
				throw Error("its content was changed");
			}
			if (summed.starts_with("IEND")) {
				return;
			}
			at += AROUND + length;
		}
		throw Error("it is cut short");
	}

	uint8_t Multiply(unsigned a, unsigned b) {
		unsigned product = a * b + 128;
		return (product + (product >> 8)) >> 8;
	}

	// Two of a pixel's four parts, each with room above it for sums.
	constexpr uint32_t PAIR = 0x00FF00FF;

	uint32_t GetPixel(const uint8_t* row, int x) {
		uint32_t pixel;
		std::memcpy(&pixel, row + 4 * x, 4);
		return pixel;
	}

	uint32_t Mix(uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
		uint32_t even = (a & PAIR) + (b & PAIR) + (c & PAIR) + (d & PAIR) + 0x00020002;
		uint32_t odd = (a >> 8 & PAIR) + (b >> 8 & PAIR) + (c >> 8 & PAIR) + (d >> 8 & PAIR) + 0x00020002;
		return (even >> 2 & PAIR) | (odd >> 2 & PAIR) << 8;
	}
}

Picture Picture::Make(int width, int height) {
	Picture picture{width, height, nullptr};
	picture.bytes.reset(static_cast<uint8_t*>(std::malloc(std::max<size_t>(1, picture.GetSize()))));
	if (!picture.bytes) {
		throw std::bad_alloc();
	}
	return picture;
}

Picture Picture::MakeEmpty(int width, int height) {
	Picture picture{width, height, nullptr};
	picture.bytes.reset(static_cast<uint8_t*>(std::calloc(std::max<size_t>(1, picture.GetSize()), 1)));
	if (!picture.bytes) {
		throw std::bad_alloc();
	}
	return picture;
}

Picture Picture::Decode(std::string_view file) {
	return DecodeAny(file, false);
}

Picture Picture::DecodeSize(std::string_view file) {
	return DecodeAny(file, true);
}

void Picture::Check(std::string_view file) {
	DecodeSize(file);
	if (IsPng(file)) {
		CheckPng(file);
	} else if (IsCutShort(file)) {
		throw Error("it is cut short");
	}
}

Picture Picture::Copy() const {
	Picture copy = Make(width, height);
	std::memcpy(copy.bytes.get(), bytes.get(), GetSize());
	return copy;
}

void Picture::Premultiply() {
	for (uint8_t *pixel = bytes.get(), *end = pixel + GetSize(); pixel != end; pixel += 4) {
		for (int part = 0; part < 3; part++) {
			pixel[part] = Multiply(pixel[part], pixel[3]);
		}
	}
}

void Picture::Unpremultiply() {
	for (uint8_t *pixel = bytes.get(), *end = pixel + GetSize(); pixel != end; pixel += 4) {
		unsigned alpha = pixel[3];
		if (alpha == 0 || alpha == 255) {
			continue;
		}
		for (int part = 0; part < 3; part++) {
			pixel[part] = std::min(255u, (pixel[part] * 255 + alpha / 2) / alpha);
		}
	}
}

Picture Picture::Halve() const {
	Picture half = Make((width + 1) / 2, (height + 1) / 2);
	for (int y = 0; y < half.height; y++) {
		const uint8_t* upper = GetRow(2 * y);
		const uint8_t* lower = GetRow(std::min(2 * y + 1, height - 1));
		uint8_t* to = half.GetRow(y);
		for (int x = 0; x < half.width; x++) {
			int left = 2 * x;
			int right = std::min(left + 1, width - 1);
			uint32_t mixed = Mix(GetPixel(upper, left), GetPixel(upper, right), GetPixel(lower, left), GetPixel(lower, right));
			std::memcpy(to + 4 * x, &mixed, 4);
		}
	}
	return half;
}

std::string Picture::EncodePng(bool isOpaque) const {
	PngImage image;
	image.width = width;
	image.height = height;
	image.format = PNG_FORMAT_RGBA;
	image.flags = PNG_IMAGE_FLAG_FAST;
	std::unique_ptr<uint8_t[]> rgb;
	if (isOpaque) {
		image.format = PNG_FORMAT_RGB;
		rgb = std::make_unique_for_overwrite<uint8_t[]>(size_t(width) * height * 3);
		for (size_t pixel = 0; pixel < size_t(width) * height; pixel++) {
			std::memcpy(&rgb[pixel * 3], &bytes[pixel * 4], 3);
		}
	}
	png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
	std::string file(size, 0);
	if (!png_image_write_to_memory(&image, file.data(), &size, false, rgb ? rgb.get() : bytes.get(), 0, nullptr)) {
		throw Error(image.message);
	}
	file.resize(size);
	return file;
}

std::string Picture::EncodeJpeg(int quality) const {
	auto rgb = std::make_unique_for_overwrite<uint8_t[]>(size_t(width) * height * 3);
	for (size_t pixel = 0; pixel < size_t(width) * height; pixel++) {
		const uint8_t* from = &bytes[pixel * 4];
		for (int part = 0; part < 3; part++) {
			rgb[pixel * 3 + part] = Multiply(from[part], from[3]) + 255 - from[3];
		}
	}
	const JpegHandle jpeg(tjInitCompress(), tjDestroy);
	unsigned char* encoded = nullptr;
	unsigned long size = 0;
	if (tjCompress2(jpeg.get(), rgb.get(), width, 0, height, TJPF_RGB, &encoded, &size, TJSAMP_420, quality, TJFLAG_ACCURATEDCT) != 0) {
		throw Error(tjGetErrorStr2(jpeg.get()));
	}
	std::string file(reinterpret_cast<char*>(encoded), size);
	tjFree(encoded);
	return file;
}
