#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Color.h"

class Button;
class Image;
class Sprite;
class Text;
namespace Social::Guild {
	struct GuildQuestRankingData;
}

// A team in the ranking of the team quest. Both buttons call the list, which shows the team from outside.
class TopTeamQuestItem : public Component {
public:
	// The index is the place in the list, from 0; count_by what the quest counts.
	void Init(const Social::Guild::GuildQuestRankingData& data, int index, int count_by, Action<Node*> callBack);

protected:
	void OnCreate() override;

private:
	void OnClickBtnDetail();

	Action<Node*> callBack; // given the button

	Ref<Text> txtName;
	Ref<Text> txtScore;
	Ref<Text> txtAssist;
	Ref<Text> txtRank;
	Ref<Image> imgAvatar;
	Ref<Image> imgTarget;
	Ref<Image> imgRank;
	Ref<Image> imgRankNormal;
	std::vector<Ref<Sprite>> medals;
	Ref<Node> bgMe; // of the player's own team
	Ref<Node> bgNormal;
	Color colorTextMe;
	Color colorTextDefault;
	Ref<Button> btnJoin;
	Ref<Button> btnDetails;

	COMPONENT(TopTeamQuestItem, Component, txtName, txtScore, txtAssist, txtRank, imgAvatar, imgTarget, imgRank, imgRankNormal, medals, bgMe, bgNormal, colorTextMe,
		colorTextDefault, btnJoin, btnDetails)
};
