#pragma once

#include "game/contests/screens/RankedRow.h"

namespace EventQM {
	// What the rows of a competition's lists share: the picture of what is counted.
	class RivalRow : public RankedRow {
	public:
		virtual void InitData(const ItemRanking& row);

	private:
		Routine LoadIcon();

		Ref<Image> iconTarget;
		bool loadedIcon = false;

		COMPONENT(RivalRow, RankedRow, iconTarget)
	};

	// A row of the regular list, or the title of a group in it.
	class ItemLeaderBoard : public RivalRow {
	public:
		void InitData(const ItemRanking& row) override;

	private:
		void ShowTitle();
		void ShowRail();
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
