#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <string>

struct SocialSticker;

// The live connection to the game server: the team's chat, calls for help, and changes in the team. It opens by itself after
// each login. All that it hears is raised as an event of EventManager. What is sent while there is no connection is lost.
class GameSocketManager : public SingletonPersistent<GameSocketManager> {
	COMPONENT(GameSocketManager, SingletonPersistent<GameSocketManager>)
public:
	// --- chat ---
	void SendChatMsg(const std::string& msg);
	void SendStickerMsg(const SocialSticker& sticker, int cateId);
	// Asks for what was said before: onGetChatCurrentMsgEvent.
	void EmitTeamGetCurrentMsg();

	// --- help among team mates ---
	void SendRequestHearts();
	void SendRequestCoin(int restId);
	void SendRequestBoost(int boostId);
	// Asks from when the player may call for help again: onGetRequestTimeEvent.
	void EmitGetUserRequestTime();
	// Helps with what a message asks for: onAcceptItemResultEvent.
	void AcceptRequestHeart(int requestId);
	void AcceptRequestCoin(int requestId);
	void AcceptRequestBoost(int requestId);
};
