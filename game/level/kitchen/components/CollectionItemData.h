#pragma once

#include "game/foundation/RectTransformData.h"

#include <vector>

// One picture of the pile: the lower half of a bun, a slice of cheese.
struct CollectionItemPieceInfo {
	std::string pieceName;
	std::string atlasName;            // its sprite
	std::string upgradeIndexFromItem; // whose upgrade chooses its look; empty: it has only one
	RECORD(pieceName, atlasName, upgradeIndexFromItem)
};

struct CollectionStateDefinition {
	std::string stateName;
	std::vector<std::string> pieaceNames; // that are seen
	RECORD(stateName, pieaceNames)
};

namespace Gameplay {
	// An item that is a pile of pictures, such as a burger on its plate. Each of its states shows some of them.
	struct CollectionItemData {
		std::vector<CollectionItemPieceInfo> pieces; // later ones are drawn on top
		std::vector<CollectionStateDefinition> definitions; // its states; empty once the item is built
		std::vector<std::vector<QuillBarrow::RectTransformData>> transforms; // by position, then by piece
		// From here on: what LoadData makes the definitions from.
		std::vector<std::string> lstResult;
		std::vector<std::string> lstItem;
		std::vector<std::string> lstBaseBottom;
		std::vector<std::string> lstStep1;
		std::vector<std::string> lstStep2;
		std::vector<std::string> lstStep3;
		std::vector<std::string> lstStep4;
		std::vector<std::string> lstStep5;
		std::vector<std::string> lstBase = {"b1", "b2", "b3"};
		std::vector<std::string> lstTopping = {"t1", "t2", "t3"};
		std::vector<std::string> lstPos = {"bot", "mid", "top"};
		std::string key = "-";
		RECORD(pieces, definitions, transforms, lstResult, lstItem, lstBaseBottom, lstStep1, lstStep2, lstStep3, lstStep4, lstStep5, lstBase,
			lstTopping, lstPos, key)

		// --- nothing calls these yet ---
		// For those who write the files: all dishes that can be piled up from the bases and toppings.
		void LoadData();
	};
}
