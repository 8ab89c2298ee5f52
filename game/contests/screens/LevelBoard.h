#pragma once

#include "engine/ui/ListView.h"
#include "game/social/MemberData.h"

#include <vector>

namespace Gameplay {
	struct GameplayDataRow;
}

// A list of the best scores in a level, as a widget for any screen that has room for it.
class LevelBoard : public Component {
public:
	static constexpr int CHEF = -1; // the player whose score is the level's goal

protected:
	void OnEnable() override;
	void OnDisable() override;
	// Shows the players by their scores, the highest first.
	void ShowRows(const std::vector<MemberData>& members);
	// The player's place among the rows, from 0; -1 without one.
	int FindMe() const;
	// The level's goal as a row. Where the goal is a number of guests, each counts as guestRatio coins. Each board has its own ratio.
	static MemberData MakeChef(const Gameplay::GameplayDataRow& level, int guestRatio);

	std::vector<MemberData> rows;
	Ref<ListView> scrollView;

private:
	ListRow* OnGetItemByIndex(ListView* list, int index);
	void OnMemberData();

	COMPONENT(LevelBoard, Component, scrollView)
};
