#pragma once

#include "engine/core/Node.h"

#include <functional>
#include <string>
#include <vector>

class Scene;

// Finding, making, moving and destroying the objects of a scene, and what lies under the finger.
namespace QuillBarrow::Utilities {
	// --- tree ---
	// "Icon (0) < Row (3) < Canvas (0) < ": the way up to the root, with the places among the siblings if asked for.
	// Empty without an object.
	std::string RootNameGo(const Node* go, bool includeIndex = true);
	// The object that a text of RootNameGo means; null when there is none. Raises an Error when there is no active root of that
	// name.
	Node* FindGameobject(const std::string& hierarchyPathFromRoot, bool includeIndex = false);
	// Visits a node and all below it, parents first. When a visit returns false, the walk ends and returns false, too.
	bool TraverseDFS(Node* root, const std::function<bool(Node*)>& visit);
	Node* FirstChild(const Node* go);
	Node* LastChild(const Node* go);
	// The roots that outlive their scenes.
	std::vector<Node*> GetDontDestroyOnLoadObjects();
	void CheckAndActiveGo(Node* go, bool active);
	// These destroy at the end of the frame.
	void Destroy(Node* item);
	void Destroy(Component* item);
	void SafeDestroy(Node* go);
	// Stops a routine. False when it isn't running.
	bool StopCoroutineSafe(RoutineHandle routine);

	// --- rectangles and places ---
	// Makes the object 100 x 100, in the middle of its parent.
	void ResetRectTransform(Node* go);
	// Makes the object as large as its parent.
	void ExpandMaxRectTransform(Node* go);
	// How far each edge lies inside of its anchor.
	float GetLeft(const Node* rt);
	float GetRight(const Node* rt);
	float GetTop(const Node* rt);
	float GetBottom(const Node* rt);
	void SetLeft(Node* rt, float left);
	void SetRight(Node* rt, float right);
	void SetTop(Node* rt, float top);
	void SetBottom(Node* rt, float bottom);
	void SetPos_X(Node* go_s, float value, bool isLocal = true);
	void SetPos_Y(Node* go_s, float value, bool isLocal = true);
	void SetPos_Z(Node* go_s, float value, bool isLocal = true);
	// Do nothing without an object.
	void SetAnchoredPos_X(Node* go, float value);
	void SetAnchoredPos_Y(Node* go, float value);
	// Divides the object's scale by its parent's.
	void SetWorldScaleByParent(Node* t);

	// --- pointer, screen and scene ---
	// The point of the world just before the camera that lies under the finger, and the way there from the camera.
	Vector3 CursorWorldPosOnNCP();
	Vector3 CameraToCursor();
	// The point under the finger that is as far away as the object.
	Vector3 CursorOnTransform(const Node* transform);
	Scene* ActiveScene();
	bool IsScene(const std::string& name);
}
