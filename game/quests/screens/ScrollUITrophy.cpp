#include "game/quests/screens/ScrollUITrophy.h"

#include "engine/core/Node.h"
#include "engine/ui/ListView.h"
#include "game/quests/screens/UIUserTrophy.h"

REGISTER(ScrollUITrophy)

void ScrollUITrophy::OnStart() {
	node->Get<ListView>()->onDrag.Add(this, &ScrollUITrophy::OnDrag);
}

void ScrollUITrophy::OnDrag() {
	if (UIUserTrophy* cabinet = UIUserTrophy::Instance.Get()) {
		cabinet->HidePopupInfor();
	}
}
