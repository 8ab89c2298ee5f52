#pragma once

#include "game/social/GuildQuestModels.h"
#include "game/social/screens/TopTeamPopup.h"

// The best teams of the running team quest.
class UISocialTopTeamQuest : public TopTeamPopup {
protected:
	void OnCreate() override;

	void Ask(bool isGlobal, int page) override;
	int CountRows(bool isGlobal) const override { return int(rows[isGlobal].size()); }
	ListRow* MakeRow(ListView* list, int index) override;
	bool CanAsk() override;
	void ShowNothing() override { Say(noData); }
	void ShowSomething() override { Say(nullptr); }

private:
	void Say(Node* message);
	void OnTeamsLoaded() { ReloadList(false); }

	Social::Guild::GuildQuestRanking rows[2]; // of the country, and of the world
	std::shared_ptr<Social::Guild::GuildQuestServerConfig> eventConfig;

	Ref<Node> noInternet;
	Ref<Node> noData;

	COMPONENT(UISocialTopTeamQuest, TopTeamPopup, noInternet, noData)
};
