#pragma once

#include "game/contests/screens/RankedRow.h"
#include "game/economy/GameRewards.h"

namespace EventQM {
	// What the rows of a competition's lists share: the score with the picture of what is counted, and the gift for the place.
	class RivalRow : public RankedRow {
	public:
		virtual void InitData(const ItemRanking& row);
		void OnClickBtnGift();
		// From there the gift flies in the end.
		Ref<Button> btnGift;

	protected:
		void OnStart() override;
		InviteJoinTeamController* GetInvitations() const override;

	private:
		Routine LoadIcon();

		Ref<Image> iconTarget;
		bool loadedIcon = false;
		GameRewards rewards;

		COMPONENT(RivalRow, RankedRow, btnGift, iconTarget)
	};

	// A row of the regular list, or the title of a group in it.
	class ItemLeaderBoard : public RivalRow {
	public:
		void InitData(const ItemRanking& row) override;

	private:
		void ShowTitle();
		void ShowPlace();
		void MarkOwn(bool isOwn);

		Ref<Node> groupScore; // what a title doesn't have
		Ref<Node> groupHeader;
		Ref<Text> txtTitleGroup;
		Ref<Image> bgTop; // the title's bar
		Ref<Image> bgMid; // the group's line beside its rows
		Ref<Image> bgBot; // and its end
		Ref<Node> bgMe;
		Ref<Node> bgNormal;
		Color colorTextDefault;
		Color colorTextMe;

		COMPONENT(ItemLeaderBoard, RivalRow, groupScore, groupHeader, txtTitleGroup, bgTop, bgMid, bgBot, bgMe, bgNormal, colorTextDefault, colorTextMe)
	};

	// A row of the champions' list, where the first three have a trophy.
	class ItemLeaderChampion : public RivalRow {
	public:
		void InitData(const ItemRanking& row) override;

	private:
		Ref<Image> iconTrophy;

		COMPONENT(ItemLeaderChampion, RivalRow, iconTrophy)
	};
}
