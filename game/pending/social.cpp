#include "game/social/GuildQuestManager.h"
#include "game/social/GuildQuestTracking.h"
#include "game/social/WordFilterManager.h"
#include "game/social/screens/GuildQuestButtonController.h"

namespace Social::Guild {
	void GuildQuestButtonController::UpdateButton() {}

	const std::vector<GameRewardItem>& GuildQuestRankingData::GetRewards() { return listRewards; }

	void GuildQuestAPI::GetListGuildQuestEvent(Action<const std::vector<std::shared_ptr<GuildQuestServerConfig>>*, std::string>) {}
	void GuildQuestAPI::GetEventInfo(int, Action<std::shared_ptr<GuildQuestServerConfig>, std::string>) {}
	void GuildQuestAPI::GetCurrentRankData(int, int, OnRanking) {}
	void GuildQuestAPI::GetLeaderBoardMember(int, OnRanking) {}
	void GuildQuestAPI::GetRewardConfig(int, int, Action<const std::vector<GuildQuestReward>*, std::string>) {}
	void GuildQuestAPI::SendScoreMulti(int, const std::string&, OnDone) {}
	void GuildQuestAPI::SetClaimRewardEvent(int, OnDone) {}

	void GuildQuestManager::OnCreate() { Base::OnCreate(); }
	void GuildQuestManager::OnDestroy() { Base::OnDestroy(); }
	void GuildQuestManager::FetchListCurrentGuildQuest(Action<>) {}
	int GuildQuestManager::GetTimeLeft(const Quest&) { return -1; }
	int GuildQuestManager::GetTimeLeft(int) { return -1; }
	int GuildQuestManager::GetTimeShowTo(const Quest&) { return -1; }
	GuildQuestManager::Quest GuildQuestManager::GetAvailableEvent() { return nullptr; }
	bool GuildQuestManager::HasEvent() { return false; }
	bool GuildQuestManager::NeedOpenTeamQuestTab() { return false; }
	std::string GuildQuestManager::GetIconName(int) { return "guild_coin"; }
	void GuildQuestManager::GetCurrentLeaderBoardData(int, GuildQuestAPI::OnRanking) {}
	void GuildQuestManager::GetTeamQuestMe(int, OnTeamRow) {}
	void GuildQuestManager::ForceGetTeamQuestMe(int, OnTeamRow) {}
	void GuildQuestManager::ForceGetCurrentGuildQuestLeaderBoard() {}
	void GuildQuestManager::ForceGetTeamQuestMeLeaderBoard(Action<>) {}
	std::shared_ptr<GuildQuestRankingData> GuildQuestManager::GetQuestMyTeamData() { return nullptr; }
	GuildQuestRanking GuildQuestManager::CreateListRankingItem(const GuildQuestRanking&, const std::vector<GuildQuestReward>&,
		const std::shared_ptr<GuildQuestRankingData>&, int&) { return {}; }
	GuildQuestRanking GuildQuestManager::CreateListRankingItemWithoutHeader(const GuildQuestRanking&, const std::vector<GuildQuestReward>&,
		const std::shared_ptr<GuildQuestRankingData>&) { return {}; }
	GuildQuestRankChange GuildQuestManager::CheckRankChange(const GuildQuestRanking&, const std::vector<GuildQuestReward>&, int&, int&, bool&) {
		return GuildQuestRankChange::Remain;
	}
	std::vector<GameRewardItem> GuildQuestManager::FindMyTeamReward(const GuildQuestRanking&) { return {}; }
	void GuildQuestManager::GetRewardConfig(int, int, Action<const std::vector<GuildQuestReward>*, std::string>) {}
	void GuildQuestManager::GetRewardEvents(Action<const std::vector<int>*>, bool) {}
	void GuildQuestManager::ClaimReward(int, const std::vector<GameRewardItem>&, ServerGifts::OnAnswer) {}
	void GuildQuestManager::CachePrevLeaderBoardValue() {}
	bool GuildQuestManager::NeedPlayAnimRankUpMember() { return false; }
	void GuildQuestManager::ResetPrevRankValue() {}
	void GuildQuestManager::SendScore(int) {}
	void GuildQuestManager::SendFakeScoreToCreateLeagueId(const Quest&) {}
	void GuildQuestManager::DoScheduleSendScore() {}
	void GuildQuestManager::CancelScheduleSendScore() {}
	void GuildQuestManager::DoRetrySendScore() {}
	void GuildQuestManager::RemoveListScoreSendFailed() {}
	int GuildQuestManager::GetFakeScore(int) { return 0; }
	void GuildQuestManager::NewTeamDataEvent() {}
	void GuildQuestManager::ShowPopupPlayToUnLock(Action<>) {}
	void GuildQuestManager::CheckPushNoti() {}
	void GuildQuestManager::ForgetPlayer() {}

	void GuildQuestTracking::TrackCoinEarned(int) {}
	void GuildQuestTracking::TrackCustomersServed(int) {}
	void GuildQuestTracking::TrackStarWon(int) {}
	void GuildQuestTracking::TrackTipEarned(int) {}
	void GuildQuestTracking::TrackWinLevelWithoutBurning(int) {}
	void GuildQuestTracking::TrackWinLevelWithoutTrash(int) {}
	void GuildQuestTracking::TrackWinLevelWithoutCusLeft(int) {}
	void GuildQuestTracking::TrackDishServed(int) {}
	void GuildQuestTracking::TrackDrinkServed(int) {}
	void GuildQuestTracking::TrackDailyQuestCompleted() {}
}

void WordFilterManager::Init() {}
