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
	// The highest first.
	void ShowRows(const std::vector<MemberData>& members);
	// The player's place in it, from 0; -1 without one.
	int FindMe() const;
	// Boards differ in what they take a served guest for, in coins.
	static MemberData MakeChef(const Gameplay::GameplayDataRow& level, int guestRatio);

	std::vector<MemberData> rows;
	Ref<ListView> scrollView;

private:
	ListRow* OnGetItemByIndex(ListView* list, int index);
	void OnMemberData();

	COMPONENT(LevelBoard, Component, scrollView)
};
