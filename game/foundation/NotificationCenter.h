#pragma once

#include "engine/core/Action.h"

#include <map>
#include <string>
#include <variant>
#include <vector>

// What a post carries: NotificationCenter::DefaultCenter()->PostNotification("MSG_UNLOCK_REST", {restId}).
using NotificationArgs = std::vector<std::variant<int, float, std::string>>;
using NotificatonHandlerN = Action<const NotificationArgs&>;

// Messages whose names are made while the game runs: one for each download, one for each event. For a message with a fixed
// name and fixed parameters, take an event of EventManager. Main thread only.
//
//	NotificationCenter::DefaultCenter()->AddObserver(this, "ADS_LOAD", &BtnWatchAd::OnAdsLoad);
class NotificationCenter {
public:
	// The one that the whole game shares.
	static NotificationCenter* DefaultCenter();

	// The handler takes the arguments, or nothing. An observer has one handler for each name: the first one stays.
	template <class Observer, class Handler>
	void AddObserver(Observer* observer, const std::string& notification, Handler handler) {
		AddObserverFunc(observer, notification, NotificatonHandlerN(observer, handler));
	}
	void AddObserverFunc(const void* observer, const std::string& notification, NotificatonHandlerN handler);
	void RemoveObserver(const void* observer, const std::string& notification);

	// Calls the handlers that observe the name at this moment. They may add and remove observers.
	void PostNotification(const std::string& notification, const NotificationArgs& args = {});

private:
	struct Entry {
		const void* observer;
		NotificatonHandlerN handler;
	};
	void ForgetDestroyed();

	std::map<std::string, std::vector<Entry>> notifications; // only names that somebody observes
};

// The fixed names.
struct NotificationCenterEvent {
	static constexpr const char* TEAM_DATA_LOAD = "TEAM_DATA_LOAD";
	static constexpr const char* MEMBER_DATA_LOAD = "MEMBER_DATA_LOAD";
	static constexpr const char* ADS_LOAD = "ADS_LOAD"; // a video to watch has become available
};
