#pragma once

#include "game/ui/popups/UIPopWindows.h"

class ListRow;
class ListView;
struct BoosterItemCfg;

// Tells what each kind of booster does. Opens from the info buttons beside the boosters.
class InfoBoostControll : public UIPopWindows {
protected:
	void OnStart() override;

private:
	ListRow* MakeRow(ListView* list, int index);

	std::vector<BoosterItemCfg> boosters; // in their order
	Ref<ListView> scrollRect;

	COMPONENT(InfoBoostControll, UIPopWindows, scrollRect)
};
