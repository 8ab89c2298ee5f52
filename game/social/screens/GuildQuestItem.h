#pragma once

#include "engine/core/Component.h"
#include "engine/values/Color.h"
#include "game/social/GuildQuestModels.h"

class Button;
class Image;
class Sprite;
class Text;

namespace Social::Guild {
	class GuildQuestController;

	// A team in the quest's list, on the coloured block of its league. The same row can be a league's title.
	class GuildQuestItem : public Component {
	public:
		void Init(std::shared_ptr<GuildQuestRankingData> data, GuildQuestController* controller);
		void UpdateUi();

	protected:
		void OnCreate() override;

	private:
		void ShowTitle();
		void ShowTeam();
		void ShowColors();
		void OnClickBtnReward();
		void OnClickBtnTap();

		std::shared_ptr<GuildQuestRankingData> currentData;
		Ref<GuildQuestController> controller;

		std::vector<Ref<Sprite>> rankBg; // medals
		Ref<Image> imgRank;
		Ref<Text> txtName;
		Ref<Text> txtRank;
		Ref<Text> txtScore;
		Ref<Text> txtTitleGroup;
		Ref<Node> groupScore;
		Ref<Node> groupHeader;
		Ref<Button> btnGift;
		Ref<Button> btnTap;
		Ref<Image> imgAvatar;
		Ref<Image> iconTarget;
		Ref<Image> bgTop;
		Ref<Image> bgMid;
		Ref<Image> bgBot;
		Ref<Node> bgMe;
		Ref<Node> bgNormal;
		Ref<Image> bgTop2;
		Color colorTextDefault;
		Color colorTextMe;
		Ref<Node> imgUp;
		Ref<Node> imgDown;
		std::vector<Ref<Node>> lstGiftBox; // for teams that go up, stay, and go down

		COMPONENT(GuildQuestItem, Component, rankBg, imgRank, txtName, txtRank, txtScore, txtTitleGroup, groupScore, groupHeader, btnGift, btnTap, imgAvatar,
			iconTarget, bgTop, bgMid, bgBot, bgMe, bgNormal, bgTop2, colorTextDefault, colorTextMe, imgUp, imgDown, lstGiftBox)
	};
}
