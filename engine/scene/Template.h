#pragma once

#include "engine/core/Node.h"

#include <string>
#include <typeinfo>
#include <vector>

class Json;

// A tree of nodes described by a text file, made as often as needed. Every popup, widget and scene is one:
//
//	UIBuyHeart = Common/Popup                      # takes another template and changes it below
//		+UIBuyHeart prices=[10 20] icon=ui/heart   # a component and its fields
//		root size=1100,760
//			txtTitle +Text text="Need a heart?"
//			btnBuy = Common/ButtonGreen at=0,-240
//			-btnInfo                               # leaves out what the other template has
//
// Indentation (tabs) makes children. A member of a component that names an object below it is bound to that object
// unless its field says otherwise: btnBuy above. docs/look.md has the whole language.
// A wrong name or value gives one log line with file and line; the rest of the template is made all the same.
class Template {
public:
	// A copy of the built-in template at that path ("Prefabs/UI/Map/UIBuyHeart"), below the parent. Null when there is none.
	static Node* Make(const std::string& path, Node* parent = nullptr);
	// The original that copies are made of: never active, in no scene. Null when there is none.
	static Node* Get(const std::string& path);
	// The same from any file or text, not kept: the caller destroys it with Discard.
	static Node* Read(const std::string& text, const std::string& source);
	static Node* ReadFile(const std::string& file);
	static void Discard(Node* original);

	// Makes a scene's nodes. Connected with Scenes::build.
	static bool BuildScene(const std::string& name);

	// How fields refer to things that aren't nodes or components: a text such as "ui/heart" to a sprite. An error that the function
	// raises is logged with the template's line. Null is for what the log knows already, such as a damaged file.
	using FindAsset = Object* (*)(const std::string& path);
	static void AddAssets(const std::type_info& kind, FindAsset find);

	// What was wrong with the templates read so far, as in the log.
	static const std::vector<std::string>& GetProblems();
	// Forgets all originals, so that changed files are read anew.
	static void Clear();

private:
	friend class TemplateReader;
	// The same as Get, but raises an error when there is none. Null when the template is damaged, which has been told.
	static Node* Use(const std::string& path);
};
