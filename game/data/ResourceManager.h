#pragma once

#include "engine/core/Action.h"

class Atlas;
class Bundle;
class SkeletonAsset;
class Sprite;

// The pictures that many screens share: coins, boosters, avatars, stickers.
//
//	ResourceManager::LoadIconCoin(restId, Action<Sprite*>(this, [this](Sprite* sprite) { imgCoin->SetSprite(sprite); }));
//
// Everything is there before the call returns. What is missing calls nothing back or gives null: the screen keeps its own
// picture.
class ResourceManager {
public:
	static void LoadCommonAtlas(Action<Atlas*> onLoaded);
	static void LoadStoreAtlas(Action<Atlas*> onLoaded);
	static void LoadTeamAvatarAtlas(Action<Atlas*> onLoaded);
	static void LoadUserAvatarAtlas(Action<Atlas*> onLoaded);
	static void LoadStarterPackAtlas(Action<Atlas*> onLoaded);

	// From the common atlas: a restaurant's coin, or any other picture. A restaurant that is newer than this build may have no coin
	// there, and gets the plain one.
	static std::string GetCoinName(int idMap);
	static void LoadIconCoin(int idMap, Action<Sprite*> onLoaded);
	static void LoadSpriteFromCommonAtlas(const std::string& nameSprite, Action<Sprite*> onLoaded);

	static Sprite* LoadStarterPackSprite(const std::string& spriteName);
	static Sprite* LoadTeamAvatarSprite(const std::string& spriteName);
	static Sprite* LoadUserAvatarSprite(const std::string& spriteName);
	// A picture of events, restaurants and news; where it is missing, the other one.
	static Sprite* LoadEventSprite(const std::string& spriteName, const std::string& otherwise = {});

	// Stickers of the chat: still ones and moving ones. The bundle is closed at the frame's end.
	static void LoadStickerAtlasAsync(Action<Atlas*> onLoaded);
	static Bundle* LoadStickerAssetBundle();
	static Sprite* LoadChatStickerSprite(const std::string& spriteName);
	static SkeletonAsset* LoadChatStickerSkeleton(const std::string& spineName);

private:
	static inline Ref<Bundle> socialStickerBundle;

	// --- nothing calls these yet ---
public:
	static Atlas* LoadStickerAtlas();
};
