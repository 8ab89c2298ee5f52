#pragma once

#include "engine/core/Action.h"

#include <map>
#include <string>

// Tells the player what stands in the way on the world tour.
void ShowTourMessage(const std::string& title, const std::string& message, const std::map<std::string, std::string>& values = {}, Action<> onOk = {});
