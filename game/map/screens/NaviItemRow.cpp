#include "game/map/screens/NaviItemRow.h"

#include "engine/core/Node.h"
#include "game/data/APIItemMapSupport.h"
#include "game/map/screens/NaviItem.h"

REGISTER(NaviItemRow)

void NaviItemRow::InitData(int first) {
	int count = APIItemMapSupport::GetNumRestaurant();
	int columns = int(naviItems.size());
	for (int i = 0; i < columns; i++) {
		int index = first + i;
		naviItems[i]->node->SetActive(index < count);
		if (index < count) {
			naviItems[i]->InitData(index, APIItemMapSupport::ListItemMap[index]);
		}
		if (i > 0) {
			paddingItem[i - 1]->SetActive(index > count && first > 0); // the cards of a single row stand in the middle instead
		}
	}
	comingSoonItem->SetActive(first <= count && count < first + columns);
}
