#pragma once

#include "server/Call.h"

// Teams, their members and their chat. Everybody may join; teams that choose their members, moderators and invitations come
// with the screens for them.
namespace Server::Teams {
	constexpr int MOST_MEMBERS = 50;

	// The player's team; 0 without one.
	int Find(Call& call, int player);
	// The team of whoever asks, which must be the one that the form names.
	int Check(Call& call);
	// Whether somebody may do it is up to the command; here it is done, and the team hears of it.
	void Enter(Call& call, int player, int team);
	// Nothing happens without a team. A leader is followed by somebody else, and an empty team is gone.
	void Leave(Call& call, int player);

	// Kinds of entries in a team's chat.
	enum Entry { TALK = -1, HEART = 0, BOOST = 1, JOINED = 6, LEFT = 7, COIN = 11 };
	struct Words {
		Entry kind = TALK;
		std::string text;
		int object = 0;   // the booster or the restaurant that a call for help is about
		double hours = 0; // for which it stands
		int sticker = 0;
		int stickerKind = 0;
	};
	// Writes into the chat in the player's name, and tells the team.
	void Write(Call& call, int player, int team, const Words& words);
	// The player needs no help any more.
	void TakeCallsBack(Call& call, int player, int team);
}
