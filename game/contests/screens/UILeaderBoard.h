#pragma once

#include "game/contests/CompetitionModels.h"
#include "game/contests/ItemRanking.h"
#include "game/contests/screens/RankedBoard.h"

namespace EventQM {
	class HelpInfor;
	class ScrollLeader;
	class ScrollLeaderChampion;
	class TabBtnController;

	// The ranked lists of a competition: everybody in groups, and the champions of last month. The competition is
	// APIManager::currentEventId.
	class UILeaderBoard : public RankedBoard {
	public:
		static inline Ref<UILeaderBoard> Instance;
		static bool IsOpeningPopup() { return bool(Instance); }
		// Opens at the list on which the player stands.
		static void Open(int event_id, Action<> onHide);
		// The same for a competition that is over: its gift is handed out there (UILeaderBoard.Gift.cpp).
		static void OpenForGift(int event_id, Action<> onHide);

		void OnClickBtnLeader();
		void OnClickBtnChampion();

		// --- for the rows ---
		ModelEvent currentEvent; // its id is 0 while nobody knows it
		std::vector<Ref<Sprite>> listTrophy; // the trophies of the first three

		// --- for the lists: the gift in the end ---
		// Claims what the player's place brings, which may be nothing. The gift flies out of the object that findBox gives.
		void ClaimGift(int eventId, const ItemRanking& place, const std::string& change_type, std::function<const Node*()> findBox);
		// The gift can't be had now, since an answer of the server is missing.
		void FailGift();

		void OnShow() override;
		void OnClickBtnClose() override;
		void OnClickBtnPlay();
		void OnClickBtnHelp();
		void OnClickBtnTut();

	protected:
		void OnStart() override;
		void ReloadLists() override;

	private:
		void OpenListOfPlayer();
		void OnMapChange(int mapId);
		void GetDataEvent();
		void ShowGoalIn(const ModelSetGetUserRest& standing);

		// --- tabs ---
		void CheckShowBtnTab();
		enum class Tab { Regulars, Champions };
		void ShowTab(Tab tab);
		void LockRegulars();
		void ShowList(Tab tab);
		void CheckShowUIChampion();
		void CheckShowTutChampion();
		using OnRankings = Action<const std::vector<ModelRanking>&>;
		using OnLoaded = Action<const std::vector<ModelRanking>&, const std::vector<ModelReward>&, const ModelSetGetUserRest&>;
		void Load(Tab tab, OnLoaded onLoaded);
		void OnLoadFailed();
		bool IsLoading() const { return !loadingIndicator.expired(); }
		void ShowRegulars();
		void ShowChampions();
		int GetEventToClaim() const; // for the lists, which claim its gift once they show the player's place; -1: none

		// --- the gift in the end ---
		void ShowGift(const GameRewards& gift, int rank, const Node* from);
		void EndGift();
		bool isShowAnim = false; // the window was opened for it: until it is handed out or can't be had, only the close button works
		std::shared_ptr<void> shownGift; // its box is on the way or open: nothing else comes, and the window stays

		Ref<Node> headerNormal;
		Ref<Node> headerChampion;
		Ref<Text> txtGoal;
		Ref<Text> txtTimeRemain;
		Ref<Button> btnPlay;
		Ref<Button> btnPlayFinish; // in its place once the competition is over
		Ref<Button> btnLeaderNormal;
		Ref<Button> btnLeaderChampion;
		Ref<Sprite> sprTapActive;
		Ref<Sprite> sprTabDeActive;
		Ref<Sprite> sprTabGrey;
		Ref<TabBtnController> tabController;
		Ref<Button> btnHelp;
		Ref<HelpInfor> helpInfor;
		Ref<Node> btnTutorial; // explains the champions' list
		Ref<Button> btnTouchTutorial;
		Ref<ScrollLeader> scrollLeader;
		Ref<ScrollLeaderChampion> scrollLeaderChampion;
		float speedRouteFly = 1.2f;

		std::weak_ptr<void> loadingIndicator; // the ring of a list that is under way
		bool isLoadedLeader = false;
		bool isLoadedChampion = false;
		bool isInTabChampion = false;
		RoutineHandle countdown;

		COMPONENT(UILeaderBoard, RankedBoard, listTrophy, headerNormal, headerChampion, txtGoal, txtTimeRemain, btnPlay, btnPlayFinish, btnLeaderNormal,
			btnLeaderChampion, sprTapActive, sprTabDeActive, sprTabGrey, tabController, btnHelp, helpInfor, btnTutorial, btnTouchTutorial, scrollLeader,
			scrollLeaderChampion, speedRouteFly)

		// --- nothing calls these yet ---
	public:
		// force shows the list also while a gift is handed out.
		void OnClickBtnLeader(int, bool force) { force ? ShowRegulars() : OnClickBtnLeader(); }
		void OnClickBtnChampion(int, bool force) { force ? ShowChampions() : OnClickBtnChampion(); }
	};
}
