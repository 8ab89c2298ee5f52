#pragma once

#include "engine/values/DateTime.h"

#include <string>

class Button;
class Node;

// What the screens of teams say in the same way.
namespace TeamTexts {
	// "24/50"
	std::string GetMembers(int count);
	// Who may join: a TEAM_TYPE.
	std::string GetType(int type);
	// The player's country, in the player's language.
	std::string GetCountry();
	// "5 minutes ago", by the server's clock.
	std::string GetAge(DateTime time);
	// A tip above the button, which takes no taps until it is gone.
	void Refuse(Button* button, const std::string& key);
	// Says once that the player has asked a closed team to be let in.
	void TellAsked(Node* place);
}
