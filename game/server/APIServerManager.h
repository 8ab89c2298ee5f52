#pragma once

#include "engine/core/Action.h"
#include "engine/storage/Json.h"
#include "game/foundation/SingletonPersistent.h"

// Signs the player in to the game server and keeps the progress mirrored there. The start and the login popups begin its
// logins; all others follow the events of EventManager.
class APIServerManager : public SingletonPersistent<APIServerManager> {
public:
	// Signs in the way the player did the last time, by device at first.
	void DoLogin();
	// What "Connect" buttons do: signs in to the social network or with the platform's account, and then here.
	void LoginByFacebook();
	void LoginByApple();
	// Signs in with this profile of the social network: {"id", "name", "email"}.
	void LoginFacebookCallBack(const Json& profile);
	// Forgets the player's progress on this device, and begins as a new device player.
	void DoLogOut();
	// Forgets only who is signed in.
	void ClearLoginDatas();

	// The player is choosing between this device's progress and the server's: back key and cloud save wait.
	static inline bool IsChooseData = false;
	// A choice that came at a bad moment waits here for the next scene, or for whoever runs it before.
	static inline Action<> doChooseDataCb;
	void InvokeDoChooseData();

	// Takes away whatever a tutorial shows, before other progress is loaded.
	static void HideTutorial();

	// What the server said last: the kind of player, a part of the id in the settings, and a mark that goes back to it.
	static inline std::string userType;
	static inline int sync_other_device = 0;

private:
	bool ENABLE = false; // the game signs in at all

	COMPONENT(APIServerManager, SingletonPersistent<APIServerManager>, ENABLE)
};
