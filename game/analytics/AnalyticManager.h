#pragma once

#include <string>

// How much the player has spent, as customer support and reports sort players: "Free", "Pur12", "Uni40".
class AnalyticManager {
public:
	static std::string GetUserType();
};
