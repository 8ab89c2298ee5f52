#pragma once

#include <string>

// Sorts players for customer support and reports, by how many dollars they have spent: "Free", "Pur12", "Uni40".
class AnalyticManager {
public:
	static std::string GetUserType();
};
