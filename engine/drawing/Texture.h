#pragma once

#include "engine/core/Object.h"
#include "engine/values/Color.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Pixels as code reads and writes them: rows from the bottom up, straight alpha.
struct Pixels {
	int width = 0;
	int height = 0;
	std::vector<Color32> colors;

	Color32& At(int x, int y) { return colors[size_t(y) * width + x]; }
};

// A picture that can be drawn. Loaded from PNG or JPEG, made from pixels, or a page of an atlas.
// Drawn pictures have their colours multiplied by alpha beforehand, so that edges stay clean when scaled.
class Texture : public Object {
public:
	// Null and one clear log line when the bytes are no picture. The name is for the log and for lookups.
	static Texture* Decode(std::string_view bytes, const std::string& name);
	static Texture* Load(const std::string& path, bool isPremultiplied = false);
	static Texture* Make(const Pixels& pixels, const std::string& name);
	~Texture() override;

	const std::string name;
	int GetWidth() const { return width; }
	int GetHeight() const { return height; }
	Pixels GetPixels() const;
	void SetPixels(const Pixels& pixels);
	std::string EncodePng() const;
	std::string EncodeJpeg(int quality = 75) const;

	// The renderer's own handle, made at first use; lost and made again when the phone takes the screen away.
	struct SDL_Texture* GetHandle();

private:
	explicit Texture(std::string name) : name(std::move(name)) {}
	int width = 0;
	int height = 0;
	std::vector<uint8_t> bytes; // premultiplied RGBA, from the top down
	struct SDL_Texture* handle = nullptr;
};
