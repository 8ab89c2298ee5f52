#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "game/social/API.h"

#include <memory>
#include <string>
#include <vector>

class ListRow;
class ListView;

// A list of the best teams. The next page comes when the last rows are seen.
class TopTeamList : public Component {
public:
	void Init();

protected:
	virtual void Ask(int page, Social::API::OnTeams onTeams) = 0;

private:
	void OnFirstPage(std::shared_ptr<std::vector<TeamData>> teams);
	void FetchNewDatas();
	ListRow* OnGetItemByIndex(ListView* list, int index);

	std::vector<TeamData> teamDatas;
	int teamPages = 0; // the last one that has come
	bool initData = false;
	bool isAsking = false;

	Ref<ListView> scrollRect;

	COMPONENT_BASE(TopTeamList, Component, scrollRect)
};

// The best teams of the world.
class TopGlobalController : public TopTeamList {
	void Ask(int page, Social::API::OnTeams onTeams) override { Social::API::GetTopTeamGlobalData(page, onTeams); }

	COMPONENT(TopGlobalController, TopTeamList)
};

// The best teams of the player's country.
class TopCountryController : public TopTeamList {
	void Ask(int page, Social::API::OnTeams onTeams) override;

	COMPONENT(TopCountryController, TopTeamList)
};
