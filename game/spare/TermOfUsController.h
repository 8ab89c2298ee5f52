#pragma once

// Asks the player to accept the terms of use, once on each device. Nothing opens it: the stores ask for that themselves.
class TermOfUsController {
public:
	static constexpr const char* Key_Term = "KeyTerm"; // they were accepted

	// False when they were accepted before.
	static bool CheckShowTermOfUs();
	static void OnShowTermOfUsAndroid();
	static void OnShowTermOfUs() { OnShowTermOfUsAndroid(); }
	// Asks again afterwards.
	static void OnClickReadTerm();
	// The start goes on.
	static void OnClickAccept();
};
