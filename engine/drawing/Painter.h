#pragma once

#include "engine/drawing/Texture.h"
#include "engine/values/Rect.h"

#include <span>
#include <string>

// One corner of a triangle, in pixels of the screen from the top left.
struct Vertex {
	Vector2 position;
	Color32 color;   // multiplied by its alpha
	Vector2 uv;      // 0 to 1, from the top left
};

enum class Blend { Normal, Add };

// Puts triangles on the screen, gathered into as few draw calls as their order allows. The window belongs to it.
class Painter {
public:
	struct Options {
		int width = 1920;
		int height = 1080;
		bool isHeadless = false; // no window; draws all the same when a picture is asked for
		std::string title;
	};
	static bool Open(const Options& options);
	static void Close();
	static bool IsOpen();
	// In pixels. A fine screen has several of them for each unit of the window.
	static Vector2 GetScreenSize();
	// The pixel at which a touch lies that the window reports at this point.
	static Vector2 GetPixel(Vector2 windowPoint);
	static void Resize(int width, int height);

	static void Begin(Color background);
	// A null texture draws plain colours. What doesn't overlap may change places to save draw calls.
	static void Draw(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices, Blend blend = Blend::Normal);
	// Nothing outside of the rectangle is drawn until the matching PopClip. Clips nest. x and y are its upper left corner,
	// in pixels from that of the screen.
	static void PushClip(Rect screenRect);
	static void PopClip();
	// Shows the frame.
	static void End();

	// In headless fast runs nothing is drawn until a picture is wanted: then the next frame is drawn.
	static void SetDrawing(bool isOn);
	static bool IsDrawing();
	// The last drawn frame as a PNG file, with this many times the screen's pixels in each direction.
	static bool Save(const std::string& path, int scale = 1);
	// A part of what was drawn since Begin, in pixels from the screen's upper left corner. Null, and logged, when it can't be had.
	static Texture* Capture(Rect area);
	// How much the last frame took.
	static int GetDrawCalls();
	static int GetTriangles();

	// Null without a window.
	static struct SDL_Window* GetWindow();
	static struct SDL_Renderer* GetRenderer();

private:
	friend class Texture;
	// The renderer's copy of a premultiplied picture. Null, and logged, when it takes no more.
	static struct SDL_Texture* MakeHandle(const Picture& picture);
	static void UpdateHandle(struct SDL_Texture* handle, const Picture& rows, int top);
	// Takes a texture that is about to go out of the last frame, so that the frame can still be saved.
	static void Forget(const Texture* texture);
};
