#include "game/contests/screens/UIRewardEvent.h"

#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "game/contests/APIEventManager.h"
#include "game/contests/screens/RewardEventItem.h"
#include "game/contests/screens/UIEventLeaderBoard.h"
#include "game/data/APIItemMapSupport.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

REGISTER(UIRewardEvent)

void UIRewardEvent::OnStart() {
	Base::OnStart();
	NumReward = int(APIEventManager::listEventReward.size());
	scrollReward->Init(NumReward, this, &UIRewardEvent::OnGetItemByIndex);
	SetUpTitle();
}

void UIRewardEvent::SetUpTitle() {
	const UIEventLeaderBoard* boards = UIEventLeaderBoard::Instance;
	const auto& event = APIEventManager::eventModel;
	const PosSelected board = boards ? boards->PosReward : PosSelected();
	const auto place = size_t(board.indexRow);
	const char* const keys[] = {"event_best_score", "event_total_score", "event_team_score"};
	const bool isKnown = event && place < event->list_id_rest.size();
	I18nExtension::SetTextI18n(txtTitle, keys[std::clamp(board.indexColum, 0, PosSelected::BOARDS - 1)],
		{{"REST_NAME", isKnown ? APIItemMapSupport::GetNameRestI18(event->list_id_rest[place]) : ""}});
}

ListRow* UIRewardEvent::OnGetItemByIndex(ListView* list, int index) {
	if (index < 0 || index >= int(APIEventManager::listEventReward.size())) { // another board's may have been loaded since
		return nullptr;
	}
	ListRow* row = list->NewRow("RewardEventItem");
	row->node->Get<RewardEventItem>()->InitUiData(index);
	return row;
}
