#include "tools/atlas/Picture.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <librsvg/rsvg.h>
#include <memory>
#include <string>

namespace {
	// Wider or higher pictures don't fit into a phone's texture.
	constexpr int LONGEST_SIDE = 8192;

	struct Release {
		void operator()(RsvgHandle* handle) const { g_object_unref(handle); }
		void operator()(GdkPixbuf* pixbuf) const { g_object_unref(pixbuf); }
		void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
		void operator()(cairo_t* context) const { cairo_destroy(context); }
	};
	using Surface = std::unique_ptr<cairo_surface_t, Release>;
	using Context = std::unique_ptr<cairo_t, Release>;

	void Check(GError* error) {
		if (error) {
			std::string reason = error->message;
			g_error_free(error);
			throw Error(reason);
		}
	}

	int ToPixels(double units, double scale) {
		return std::max(1, int(std::ceil(units * scale - 0.001)));
	}

	Surface MakeSurface(int columns, int rows) {
		Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, columns, rows));
		if (cairo_surface_status(surface.get()) != CAIRO_STATUS_SUCCESS) {
			throw Error(cairo_status_to_string(cairo_surface_status(surface.get())));
		}
		return surface;
	}

	uint32_t* GetRow(cairo_surface_t* surface, int row) {
		return reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface) + size_t(row) * cairo_image_surface_get_stride(surface));
	}

	// An empty canvas for the picture, whose size in units must be known.
	Surface MakeCanvas(const AtlasTool::Picture& picture, double scale) {
		if (!(picture.width > 0 && picture.height > 0)) {
			throw Error("it has no size; an SVG needs width and height, or a viewBox");
		}
		if (std::max(picture.width, picture.height) * scale > LONGEST_SIDE) {
			throw Error("it is larger than " + std::to_string(LONGEST_SIDE) + " pixels");
		}
		return MakeSurface(ToPixels(picture.width, scale), ToPixels(picture.height, scale));
	}

	Surface DrawSvg(const std::string& file, double scale, AtlasTool::Picture& picture) {
		GError* error = nullptr;
		std::unique_ptr<RsvgHandle, Release> handle(rsvg_handle_new_from_file(file.c_str(), &error));
		Check(error);
		if (!rsvg_handle_get_intrinsic_size_in_pixels(handle.get(), &picture.width, &picture.height)) {
			gboolean hasBox = false;
			RsvgRectangle box{};
			rsvg_handle_get_intrinsic_dimensions(handle.get(), nullptr, nullptr, nullptr, nullptr, &hasBox, &box);
			picture.width = box.width;
			picture.height = box.height;
		}
		Surface canvas = MakeCanvas(picture, scale);
		Context context(cairo_create(canvas.get()));
		RsvgRectangle view{0, 0, picture.width * scale, picture.height * scale};
		rsvg_handle_render_document(handle.get(), context.get(), &view, &error);
		Check(error);
		return canvas;
	}

	// The file's own pixels, premultiplied as the canvas wants them.
	Surface CopyPixels(const GdkPixbuf* pixbuf) {
		int columns = gdk_pixbuf_get_width(pixbuf);
		int rows = gdk_pixbuf_get_height(pixbuf);
		int channels = gdk_pixbuf_get_n_channels(pixbuf);
		Surface surface = MakeSurface(columns, rows);
		for (int y = 0; y < rows; y++) {
			const uint8_t* from = gdk_pixbuf_read_pixels(pixbuf) + size_t(y) * gdk_pixbuf_get_rowstride(pixbuf);
			uint32_t* to = GetRow(surface.get(), y);
			for (int x = 0; x < columns; x++, from += channels) {
				uint32_t alpha = channels == 4 ? from[3] : 255;
				auto multiply = [alpha](uint32_t value) { return (value * alpha + 127) / 255; };
				to[x] = alpha << 24 | multiply(from[0]) << 16 | multiply(from[1]) << 8 | multiply(from[2]);
			}
		}
		cairo_surface_mark_dirty(surface.get());
		return surface;
	}

	// One pixel of the file is one unit.
	Surface DrawPhoto(const std::string& file, double scale, AtlasTool::Picture& picture) {
		GError* error = nullptr;
		std::unique_ptr<GdkPixbuf, Release> pixbuf(gdk_pixbuf_new_from_file(file.c_str(), &error));
		Check(error);
		picture.width = gdk_pixbuf_get_width(pixbuf.get());
		picture.height = gdk_pixbuf_get_height(pixbuf.get());
		Surface canvas = MakeCanvas(picture, scale);
		Surface pixels = CopyPixels(pixbuf.get());
		Context context(cairo_create(canvas.get()));
		cairo_scale(context.get(), scale, scale);
		cairo_set_source_surface(context.get(), pixels.get(), 0, 0);
		cairo_pattern_set_extend(cairo_get_source(context.get()), CAIRO_EXTEND_PAD);
		cairo_paint(context.get());
		return canvas;
	}

	// From the canvas's order of colours to RGBA bytes.
	uint32_t ToRgba(uint32_t argb) {
		static_assert(std::endian::native == std::endian::little);
		return (argb & 0xff00ff00) | (argb >> 16 & 0xff) | (argb & 0xff) << 16;
	}
}

AtlasTool::Picture AtlasTool::Draw(const std::filesystem::path& file, double scale) {
	Picture picture;
	bool isSvg = file.extension() == ".svg" || file.extension() == ".SVG";
	Surface canvas = isSvg ? DrawSvg(file.string(), scale, picture) : DrawPhoto(file.string(), scale, picture);
	cairo_surface_flush(canvas.get());
	picture.columns = cairo_image_surface_get_width(canvas.get());
	picture.rows = cairo_image_surface_get_height(canvas.get());
	picture.pixels.reserve(size_t(picture.columns) * picture.rows);
	for (int y = 0; y < picture.rows; y++) {
		const uint32_t* row = GetRow(canvas.get(), y);
		std::transform(row, row + picture.columns, std::back_inserter(picture.pixels), ToRgba);
	}
	return picture;
}

void AtlasTool::Trim(Picture& picture) {
	int left = picture.columns;
	int top = picture.rows;
	int right = 0;
	int bottom = 0;
	for (int y = 0; y < picture.rows; y++) {
		const uint32_t* row = &picture.pixels[size_t(y) * picture.columns];
		for (int x = 0; x < picture.columns; x++) {
			if (row[x] != 0) {
				left = std::min(left, x);
				right = std::max(right, x + 1);
				top = std::min(top, y);
				bottom = y + 1;
			}
		}
	}
	if (right == 0) { // nothing to see at all: one clear pixel stands for it
		left = top = 0;
	}
	left = std::max(left - 1, 0);
	top = std::max(top - 1, 0);
	right = std::min(right + 1, picture.columns);
	bottom = std::min(bottom + 1, picture.rows);

	std::vector<uint32_t> kept;
	kept.reserve(size_t(right - left) * (bottom - top));
	for (int y = top; y < bottom; y++) {
		auto row = picture.pixels.begin() + ptrdiff_t(y) * picture.columns;
		kept.insert(kept.end(), row + left, row + right);
	}
	picture.left += left;
	picture.top += top;
	picture.columns = right - left;
	picture.rows = bottom - top;
	picture.pixels = std::move(kept);
}
