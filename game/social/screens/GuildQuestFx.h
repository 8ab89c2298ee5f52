#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

#include <string>

class Button;
class Image;
class SkeletonView;
class Sprite;
class Text;

namespace Social::Guild {
	// The team's league after a quest: a better badge drops in, the old one falls off its nail, or it stays. Call one of the
	// first three functions to prepare it, and then the one that plays it.
	class GuildQuestFx : public Component {
	public:
		void OnRankUp(int newLeagueId, Sprite* currentLeagueIcon, Sprite* newLeagueIcon);
		void OnRankDown(int leagueId, Sprite* spriteLeague);
		void OnRankRemain(int leagueId, Sprite* spriteLeague);

		void PlayRankUp();
		// The old league's badge falls.
		void PlayAnimRankDown(int leagueId, Action<> onComplete = {});
		void PlayAnimRemain();

	protected:
		void OnCreate() override;

	private:
		void Prepare(Ref<Node> shown, Ref<Text> title, Ref<Text> content, int leagueId, const std::string& key);
		void Finish();

		Ref<Button> btnClose;
		Ref<SkeletonView> skeletonLeague;
		Ref<Node> lightRankUp;
		Ref<Node> rankUp;
		Ref<Node> rankDown;
		Ref<Node> rankRemain;
		Ref<Image> imgRankUp;
		Ref<Image> imgNewRankUp;
		Ref<Image> imgRankDown;
		Ref<Image> imgRankRemain;
		Ref<Text> txtRankUp;
		Ref<Text> txtRankDown;
		Ref<Text> txtRankRemain;
		Ref<Text> txtRankUpContent;
		Ref<Text> txtRankDownContent;
		Ref<Text> txtRankRemainContent;

		COMPONENT(GuildQuestFx, Component, btnClose, skeletonLeague, lightRankUp, rankUp, rankDown, rankRemain, imgRankUp, imgNewRankUp, imgRankDown, imgRankRemain,
			txtRankUp, txtRankDown, txtRankRemain, txtRankUpContent, txtRankDownContent, txtRankRemainContent)
	};
}
