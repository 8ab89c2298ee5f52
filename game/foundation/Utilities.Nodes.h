#pragma once

#include "engine/core/Node.h"

#include <functional>
#include <string>

class Text;

// Objects of a scene, the screen, and switching the player's touches off and on.
namespace QuillBarrow::Utilities {
	// A copy below the same parent, far outside of the screen until the caller places it.
	Node* InstantiateFarFromHome(Node* go);
	// Destroys one child in each frame.
	Routine DestroyAllChilds_CRT(Node* t);

	// Whether the screen takes touches. Launch effects and tutorials switch them off for a while.
	bool GetActiveEventSystem();
	void SetActiveEventSystem(bool isActive);

	// The parent's child of that name, made at the parent's origin when there is none. Null without a parent.
	Node* CreateRectTransformGo(const std::string& name, Node* parent);

	// The screen's width divided by its height. With the flag, the longer side divided by the shorter one.
	float ScreenRatio(bool ignorePortrait);

	// --- nothing calls these yet ---
	// Shows the text with this id in the player's language, as findLocalText gives it; without that, the id is shown.
	void SetLocalText(Text* text, const std::string& idText);
	extern std::function<std::string(const std::string& idText)> findLocalText;
}
