#include "game/server/GameSocketManager.h"

REGISTER(GameSocketManager)

void GameSocketManager::SendChatMsg(const std::string&) {}
void GameSocketManager::SendStickerMsg(const SocialSticker&, int) {}
void GameSocketManager::EmitTeamGetCurrentMsg() {}
void GameSocketManager::SendRequestHearts() {}
void GameSocketManager::SendRequestCoin(int) {}
void GameSocketManager::SendRequestBoost(int) {}
void GameSocketManager::EmitGetUserRequestTime() {}
void GameSocketManager::AcceptRequestHeart(int) {}
void GameSocketManager::AcceptRequestCoin(int) {}
void GameSocketManager::AcceptRequestBoost(int) {}
