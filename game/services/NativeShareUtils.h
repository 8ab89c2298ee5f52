#pragma once

#include <string>

// Shows something of the game to friends, through the device's own sheet.
class NativeShareUtils {
public:
	// What is on the screen.
	static void ShareBtnPress();
	// A text and a picture.
	static void ShareTextMsgWithTexture(const std::string& title, const std::string& message, const std::string& filePath);
};
