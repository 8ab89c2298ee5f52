#pragma once

#include "engine/core/Object.h"
#include "engine/values/Color.h"

#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

struct Picture;

// Pixels as code reads and writes them: rows from the bottom up, straight alpha.
struct Pixels {
	int width = 0;
	int height = 0;
	std::vector<Color32> colors;
	Color32& At(int x, int y) { return colors[size_t(y) * width + x]; }
	const Color32& At(int x, int y) const { return colors[size_t(y) * width + x]; }
};

// A picture that can be drawn. Loaded from PNG or JPEG, made from pixels, or a page of an atlas.
// Drawn pictures have their colours multiplied by alpha beforehand, so that edges stay clean when scaled.
class Texture : public Object {
public:
	// Null and one clear log line when the bytes are no picture. The name is for the log and for lookups.
	static Texture* Decode(std::string_view bytes, const std::string& name);
	static Texture* Load(const std::string& path, bool isPremultiplied = false);
	// Returns at once and decodes the file on another thread; whoever draws the texture first waits for the rest. For
	// files that came with the game: damage behind the first bytes is found only then, logged, and drawn as nothing.
	static Texture* LoadLater(const std::string& path, bool isPremultiplied = false);
	// Raises an Error when the file isn't a whole picture. For downloaded ones, before LoadLater takes them.
	static void Check(const std::string& path);
	static Texture* Make(const Pixels& pixels, const std::string& name);
	~Texture() override;

	const std::string name;
	int GetWidth() const { return width; }
	int GetHeight() const { return height; }
	Pixels GetPixels() const;
	std::string EncodePng() const;
	std::string EncodeJpeg(int quality = 75) const;

	// Hands it to the renderer ahead of time, so that the first frame that shows it takes no longer than others. False while
	// it is still being read.
	bool Prepare();
	// The same for many, which are read side by side. None goes to make room for another one.
	static void PrepareAll(const std::set<Texture*>& pages);
	// Gives back the memory of a page of an atlas. It is read again when something of it is drawn.
	void Free();

	// Nobody sees any more what was drawn until now. So all pages may go at once to make room for others.
	static void LetGo();

	// For the painter and the fonts only.

	static Texture* MakeEmpty(int width, int height, const std::string& name);
	// The renderer's own handle, made at first use; lost and made again when the phone takes the screen away. The smaller
	// ones have half the width and height for each halving, for pictures that are drawn much smaller than they are.
	struct SDL_Texture* GetHandle(int halvings = 0);
	static constexpr int MOST_HALVINGS = 2;
	// The present frame shows it, so it doesn't make room for others.
	void Keep();
	// Changes a part of the picture, which then has no smaller handles any more. The part is premultiplied.
	void Write(int left, int top, const Picture& part);
	bool IsWritten() const { return isWritten; }
	// Gives back what is too much. To be called once in each frame.
	static void Tidy();
	// To be called when the renderer goes away, or has lost all that it was given.
	static void DropHandles();
	// What pages of atlases may fill together, in bytes. A phone closes games that want more than their share.
	static constexpr size_t MOST_MEMORY = 150'000'000;
	// What they fill now, and how many were read from their files so far.
	static size_t GetMemory();
	static int GetReadCount();
	// Whether pages of atlases are read ahead also without a window. Off in tests, most of which take no picture.
	static inline bool readsUnseen = true;

private:
	Texture(std::string name, Picture picture);
	Texture(std::string name, int width, int height, std::unique_ptr<struct PictureFile> file);
	Picture CopyPicture() const;
	void HandOver();
	struct SDL_Texture* MakeHandle(int halvings) const;
	void DropOwnHandles();
	static bool IsReadAhead();
	// Bytes of a page that is kept in a file; 0 for others.
	size_t GetHeldMemory() const;
	// Gives back pages that weren't drawn for the longest time, until there is room for the next one, if any. False when there isn't.
	static bool MakeRoom(const Texture* next);

	int width = 0;
	int height = 0;
	bool isWritten = false;
	double lastUse = 0; // when it was drawn last, or else made
	int changedTop = 0; // rows that the renderer doesn't have yet
	int changedBottom = 0;
	std::unique_ptr<Picture> picture; // premultiplied; none when there is a file
	// Pages of atlases are kept in their files and by the renderer only: they would fill a phone's memory.
	std::unique_ptr<struct PictureFile> file;
	struct SDL_Texture* handles[MOST_HALVINGS + 1] = {};
};
