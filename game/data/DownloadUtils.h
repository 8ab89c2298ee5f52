#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/drawing/Sprite.h"

#include <string>

// Pictures from addresses in tables and server results: downloaded once, then taken from the device. One that can't be had
// calls nothing back, so the screen keeps what it shows.
//
//	DownloadUtils(this).LoadRestaurantResouces(APIItemMapSupport::GetUrlAvatarMap(id), {this, [this](Sprite* sprite) { ... }});
class DownloadUtils {
public:
	// Downloads end with the host.
	explicit DownloadUtils(Component* host) : host(host) {}

	// A restaurant's picture; those stay in memory, too.
	RoutineHandle LoadRestaurantResouces(const std::string& url, Action<Sprite*> callBack);

private:
	Ref<Component> host;
};
