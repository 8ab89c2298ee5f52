#pragma once

#include "engine/values/Rect.h"

class Node;

// How the world comes to the screen. The camera stands still and sees 1080 units of height around the world's origin;
// how much width it sees depends on the screen's shape. All is made for 4:3 and wider: a narrower window shows more above and
// below, so that nothing is cut off.
// Points of the screen are pixels from its lower left corner, y upwards, as everywhere in the game.
class UICamera {
public:
	static Vector2 GetScreenSize();
	// The part of the screen that no rounded corner, camera or system bar covers.
	static Rect GetSafeArea();

	// The part of the world that can be seen.
	static Rect GetView();
	// Pixels for each unit of the world.
	static float GetPixelsPerUnit();
	// The limit for narrow screens: with more pixels for each unit, less than 4:3 could be seen.
	static float GetMostPixelsPerUnit();

	static Vector2 ToScreen(Vector2 world);
	static Vector2 ToWorld(Vector2 screen);
	// Between the screen and the units of an object, such as a canvas, around its pivot.
	static Vector2 ToLocal(const Node* node, Vector2 screen);
	static Vector2 ToScreen(const Node* node, Vector2 local);

	// For rays through a touch: where the camera stands, where it looks, and the point under a place of the screen at a
	// distance in front of it. The world lies in the plane z = 0.
	static Vector3 GetPosition() { return {0, 0, -distance}; }
	static Vector3 GetForward() { return {0, 0, 1}; }
	static float GetNearDistance() { return 1; }
	static Vector3 PointAt(Vector2 screen, float distance);

private:
	static constexpr float distance = 1000;
};
