#include "game/quests/screens/ListItemTrophy.h"

#include "engine/core/Node.h"
#include "engine/storage/Json.h"
#include "game/quests/screens/TrophyItem.h"

REGISTER(ListItemTrophy)

void ListItemTrophy::Init(const std::vector<ModelTrophy>& trophies, int shelf, const Json& won) {
	for (size_t i = 0; i < _listTrophy.size(); i++) {
		size_t index = size_t(shelf) * CELLS + i;
		_listTrophy[i]->node->SetActive(index < trophies.size());
		if (index < trophies.size()) {
			_listTrophy[i]->InitUI(trophies[index], won["t" + std::to_string(trophies[index].id)].Int());
		}
	}
}
