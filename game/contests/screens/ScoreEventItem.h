#pragma once

#include "game/contests/screens/RankedRow.h"

// A row of the weekly event's boards: a player or a team. One more below the list shows the player's own place.
class ScoreEventItem : public RankedRow {
public:
	void InitData2(const EventQM::ItemRanking& itemRanking, bool teamTab);

private:
	void ShowOwnRow(bool teamTab);
	void ShowListedRow(bool teamTab);
	void ShowMedal();
	void ShowRail();
	void ShowScore(bool isShown);
	void ShowTeam();
	void ShowMe();

	bool isItemMe = false; // the row below the list
	Ref<Text> txtDes; // asks to join a team; only the player's own row has it
	Ref<Node> objAvartar;
	Ref<Image> imgMedal;
	std::vector<Ref<Sprite>> listSprMedal; // of the first three
	Ref<Image> imgCoin;
	Ref<Node> bgMe;
	Ref<Node> bgNormal;
	// A line in the group's colour runs beside its rows: these are its top, its middle and its end. A group of one row shows the last two.
	Ref<Image> bgTop;
	Ref<Image> bgMid;
	Ref<Image> bgBot;
	Ref<Image> bgTop2;
	Ref<Image> bgBot2;

	COMPONENT(ScoreEventItem, RankedRow, isItemMe, txtDes, objAvartar, imgMedal, listSprMedal, imgCoin, bgMe, bgNormal, bgTop, bgMid, bgBot, bgTop2, bgBot2)
};
