#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <string>

// Shows something of the game to friends, through the device's own sheet. Texts that go to friends count as invitations for the
// daily quests, whatever the player then does with them.
class NativeShareUtils : public SingletonPersistent<NativeShareUtils> {
public:
	// What is on the screen, in a festive frame, with the player's code. Another tap does nothing until the player is back in the game.
	static void ShareBtnPress();

	static void ShareTextMsg(const std::string& message);
	// A text and a picture. This doesn't count as an invitation.
	static void ShareTextMsgWithTexture(const std::string& title, const std::string& message, const std::string& filePath);
	// Straight to that app. Where it isn't installed, the player chooses one.
	static void ShareOnMessager(const std::string& message);
	static void ShareOnTwitter(const std::string& message);

protected:
	void OnAppPause(bool) override { isProcessing = false; }

private:
	Routine ShareScreenNew();

	Ref<Node> CanvasShareObj; // the frame, hidden but for the picture
	bool isProcessing = false;

	COMPONENT(NativeShareUtils, SingletonPersistent<NativeShareUtils>, CanvasShareObj)

	// --- nothing calls these yet ---
public:
	// Straight to that app, or one that the player chooses where it isn't installed. This doesn't count as an invitation.
	static void ShareOnFaceBook(const std::string& message);
};
