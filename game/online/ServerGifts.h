#pragma once

#include "engine/core/Action.h"
#include "game/data/GameRewards.h"
#include "game/foundation/SingletonPersistent.h"

#include <map>
#include <memory>
#include <optional>

struct APIBase;
struct APIResultBase;

// Something that the server keeps for the player until the game claims it: a contest's prize, a mail's gift.
struct ServerGift {
	std::string kind;                        // a name that REGISTER_GIFT knows
	std::string id;                          // which one: of a kind, no player ever gets two with the same id
	GameRewards rewards;                     // as far as they are known before the claim
	std::map<std::string, std::string> more; // what else the claim needs, or whoever gives the gift
	int player = 0;                          // whose it is; Claim fills it in
	int before = 0;                          // how often the player had got one with this id: a server that was restored from a backup gives ids again
	std::string claim;                       // Claim gives it an id of its own, by which the server knows it again; notes of older versions have none
	RECORD(kind, id, rewards, more, player, before, claim)
};

// Brings such gifts to the player exactly once, whatever happens on the way: a lost answer, a closed popup, a killed game, a
// logout. A note of the claim is kept before the server hears of it. What has a note and isn't in the progress is claimed again by
// itself, as soon as its player is signed in. The latest notes stay, since the progress of another phone may take the place of the one
// that got the gift.
//
// A feature says in a source file how its gifts are claimed, and how they are given once the server agrees:
//
//	static APIBase ClaimMail(const ServerGift& gift) { return APIClaimMail(gift.id); }
//	static void GiveMail(ServerGift& gift, const APIResultBase& answer) { // all that belongs to it, also marks of your own
//		GameUtils::SaveGameRewards(gift.rewards, false, {{"change_type", "EMAIL_GIFT_REWARD"}});
//	}
//	REGISTER_GIFT(mail, ClaimMail, GiveMail)
//
// and its popup only shows what came:
//
//	ServerGifts::Claim({.kind = "mail", .id = std::to_string(id), .rewards = rewards}, {this, &Inbox::OnClaimed});
//
//	void Inbox::OnClaimed(std::shared_ptr<APIResultBase> answer, const ServerGift& gift) {
//		if (answer && answer->IsSucessRequest()) {
//			UIUtils::CreateGiftBox({.gameRewards = gift.rewards, .addImmediately = false}); // it is the player's already
//		} ...
class ServerGifts : public SingletonPersistent<ServerGifts> {
	COMPONENT(ServerGifts, SingletonPersistent<ServerGifts>)
public:
	// The answer is null when none came: the gift still will. A refusal is final.
	using OnAnswer = Action<std::shared_ptr<APIResultBase> /*answer*/, ServerGift /*as it was given*/>;

	// May be called again at any time, also while a claim is under way or after the gift has come: it is given once, and who
	// called last hears the answer.
	static void Claim(ServerGift gift, OnAnswer onAnswer = {});
	// For a window that got no answer and is still open: it hears of the gift when that has come by itself.
	static void Await(const ServerGift& gift, OnAnswer onArrived);
	// One of that kind whose claim is still under way, for a window that has been opened anew meanwhile.
	static std::optional<ServerGift> FindUnderWay(const std::string& kind);
	// The player has got the gift since the start, or will get it without doing anything: don't offer it any more.
	static bool IsClaimed(const std::string& kind, const std::string& id);

	// Asks for what is still missing. The cloud save calls it whenever the player and the progress are certain.
	void ClaimMissing();

	// Makes a kind of gift known: use REGISTER_GIFT. Giving may change the gift, where only the answer tells what is in it.
	struct Kind {
		APIBase (*claim)(const ServerGift& gift);
		void (*give)(ServerGift& gift, const APIResultBase& answer);
	};
	static bool AddKind(const std::string& name, Kind kind);

private:
	// What became of a claim since the start.
	struct Course {
		OnAnswer onAnswer;
		bool isAwaited = false; // by a window that knows already that it takes longer
		bool isAsked = false;
		std::shared_ptr<APIResultBase> answer; // there once the gift was given
		ServerGift given;
	};

	Routine Ask(ServerGift gift);
	void Take(ServerGift gift, std::shared_ptr<APIResultBase> answer);
	void Miss(const ServerGift& gift);
	void Tell(const ServerGift& gift, std::shared_ptr<APIResultBase> answer);

	std::map<std::string, Course> courses;
	int misses = 0; // answers that didn't come, one after the other
	double nextClaim = 0; // in real time
};

#define REGISTER_GIFT(kind, claim, give) [[maybe_unused]] static const bool kind##GiftIsKnown = ServerGifts::AddKind(#kind, {claim, give});
