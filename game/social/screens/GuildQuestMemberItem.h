#pragma once

#include "engine/core/Component.h"
#include "game/social/GuildQuestModels.h"

class Image;
class Sprite;
class Text;

namespace Social::Guild {
	// A member's place and points in the team quest: a row of UIGuildQuestMember, which nothing opens yet.
	class GuildQuestMemberItem : public Component {
	public:
		// The rank is the place in the list, from 0.
		void Init(const GuildQuestRankingData& data, int rank);

	private:
		GuildQuestRankingData data;
		Ref<Text> txtRank;
		Ref<Image> imgAvatar;
		Ref<Image> imgRank;
		Ref<Image> imgRankNormal;
		Ref<Text> txtName;
		Ref<Text> txtScore;
		std::vector<Ref<Sprite>> medals;

		COMPONENT(GuildQuestMemberItem, Component, txtRank, imgAvatar, imgRank, imgRankNormal, txtName, txtScore, medals)

		// --- nothing calls these yet ---
	public:
		// The points count up from that number to the present one.
		void PlayAnimCount(int from);
	};
}
