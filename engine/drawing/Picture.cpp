#include "engine/drawing/Picture.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <csetjmp>
#include <cstdio>
#include <cstring>
#include <jerror.h>
#include <jpeglib.h>
#include <new>
#include <png.h>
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

	// libjpeg reports an error by a function that must not return, so the way out is a jump. Functions that can be left
	// by it hold nothing that needs to be freed.
	struct JpegErrors {
		jpeg_error_mgr manager;
		jmp_buf wayOut;
		char message[JMSG_LENGTH_MAX] = {};

		JpegErrors() {
			jpeg_std_error(&manager);
			manager.error_exit = [](j_common_ptr jpeg) { Leave(jpeg); };
			manager.emit_message = [](j_common_ptr jpeg, int level) {
				if (level < 0 && jpeg->err->msg_code == JWRN_JPEG_EOF) { // the rest would be grey
					Leave(jpeg);
				}
			};
		}

		[[noreturn]] static void Leave(j_common_ptr jpeg) {
			auto* errors = reinterpret_cast<JpegErrors*>(jpeg->err);
			errors->manager.format_message(jpeg, errors->message);
			std::longjmp(errors->wayOut, 1);
		}
	};

	bool ReadJpegHeader(jpeg_decompress_struct& jpeg, JpegErrors& errors, std::string_view file) {
		if (setjmp(errors.wayOut)) {
			return false;
		}
		jpeg_create_decompress(&jpeg);
		jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(file.data()), file.size());
		jpeg_read_header(&jpeg, true);
		return true;
	}

	bool ReadJpegRows(jpeg_decompress_struct& jpeg, JpegErrors& errors, uint8_t* bytes) {
		if (setjmp(errors.wayOut)) {
			return false;
		}
		jpeg.out_color_space = JCS_EXT_RGBA;
		jpeg_start_decompress(&jpeg);
		while (jpeg.output_scanline < jpeg.output_height) {
			JSAMPROW row = bytes + size_t(jpeg.output_scanline) * jpeg.output_width * 4;
			jpeg_read_scanlines(&jpeg, &row, 1);
		}
		jpeg_finish_decompress(&jpeg);
		return true;
	}

	Picture DecodeJpeg(std::string_view file, bool onlySize) {
		JpegErrors errors;
		jpeg_decompress_struct jpeg{};
		jpeg.err = &errors.manager;
		std::unique_ptr<jpeg_decompress_struct, void (*)(jpeg_decompress_struct*)> end(&jpeg, jpeg_destroy_decompress);
		if (!ReadJpegHeader(jpeg, errors, file)) {
			throw Error(errors.message);
		}
		CheckSize(jpeg.image_width, jpeg.image_height);
		if (onlySize) {
			return {int(jpeg.image_width), int(jpeg.image_height), nullptr};
		}
		Picture picture = Picture::Make(jpeg.image_width, jpeg.image_height);
		if (!ReadJpegRows(jpeg, errors, picture.bytes.get())) {
			throw Error(errors.message);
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

	bool WriteJpeg(jpeg_compress_struct& jpeg, JpegErrors& errors, const Picture& picture, const uint8_t* rgb, int quality, unsigned char** result, unsigned long* size) {
		if (setjmp(errors.wayOut)) {
			return false;
		}
		jpeg_create_compress(&jpeg);
		jpeg_mem_dest(&jpeg, result, size);
		jpeg.image_width = picture.width;
		jpeg.image_height = picture.height;
		jpeg.input_components = 3;
		jpeg.in_color_space = JCS_RGB;
		jpeg_set_defaults(&jpeg);
		jpeg_set_quality(&jpeg, quality, true);
		jpeg_start_compress(&jpeg, true);
		while (jpeg.next_scanline < jpeg.image_height) {
			auto* row = const_cast<JSAMPROW>(rgb + size_t(jpeg.next_scanline) * jpeg.image_width * 3);
			jpeg_write_scanlines(&jpeg, &row, 1);
		}
		jpeg_finish_compress(&jpeg);
		return true;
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
	} else if (!file.ends_with("\xff\xd9")) {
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
	JpegErrors errors;
	jpeg_compress_struct jpeg{};
	jpeg.err = &errors.manager;
	unsigned char* result = nullptr;
	unsigned long size = 0;
	bool isWritten = WriteJpeg(jpeg, errors, *this, rgb.get(), quality, &result, &size);
	std::string file(reinterpret_cast<char*>(result), isWritten ? size : 0);
	jpeg_destroy_compress(&jpeg);
	std::free(result);
	if (!isWritten) {
		throw Error(errors.message);
	}
	return file;
}
