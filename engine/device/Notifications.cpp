#include "engine/device/Notifications.h"

#include "engine/core/Log.h"
#include "engine/core/OfRun.h"
#include "engine/device/Device.h"
#include "engine/motion/Tween.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/values/Clock.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {
	struct Store {
		int lastId = 0;
		std::vector<NotificationChannel> channels;
		std::vector<Notification> scheduled;
		std::vector<Notification> shown;
		RECORD(lastId, channels, scheduled, shown)
	};
	OfRun<Store> store;
	OfRun<std::string> loadedFrom;
	OfRun<Tween> timer;

	std::vector<Notification> TakeDue() {
		auto& all = store.scheduled;
		DateTime now = Clock::Now();
		auto firstDue = std::stable_partition(all.begin(), all.end(), [&](const Notification& one) { return one.time > now; });
		std::vector<Notification> due(firstDue, all.end());
		all.erase(firstDue, all.end());
		store.shown.insert(store.shown.end(), due.begin(), due.end());
		return due;
	}

	void KeepWatch() {
		if (!store.scheduled.empty() && !timer) {
			timer = Tween::DelayedCall(1, Notifications::Check).SetRealTime().SetLoops(-1);
		}
	}

	void Load() {
		std::string path = Files::Join(Files::Data(), "notifications.json");
		if (loadedFrom == path) {
			return;
		}
		loadedFrom = path;
		store = Store();
		Guard("the planned notifications", [&] {
			if (Files::Exists(path)) {
				store = Json::Read<Store>(Files::ReadText(path), path).value_or(Store());
			}
		});
		TakeDue();
		KeepWatch();
	}

	void Save() {
		// Without waiting for the disk: dozens are planned at once when the app goes to the background, and a lost reminder
		// does no harm.
		const std::string& file = loadedFrom;
		std::string fresh = file + ".new";
		std::ofstream(fresh, std::ios::binary) << ToJson(store);
		std::error_code error;
		std::filesystem::rename(fresh, file, error);
		if (error) {
			Log::Error("Can't keep the planned notifications: " + error.message());
		}
		KeepWatch();
	}

	// Through the desktop's own program. Nothing happens where there is none.
	void ShowOnDesktop(const Notification& notification) {
		const char* arguments[] = {"notify-send", "--", notification.title.c_str(), notification.text.c_str(), nullptr};
		pid_t process;
		if (posix_spawnp(&process, arguments[0], nullptr, nullptr, const_cast<char**>(arguments), environ) == 0) {
			std::thread([process] { waitpid(process, nullptr, 0); }).detach();
		}
	}
}

void Notifications::Register(const NotificationChannel& channel) {
	Load();
	std::erase_if(store.channels, [&](const NotificationChannel& old) { return old.id == channel.id; });
	store.channels.push_back(channel);
	Save();
}

const std::vector<NotificationChannel>& Notifications::GetChannels() {
	Load();
	return store.channels;
}

int Notifications::Schedule(Notification notification) {
	Load();
	notification.id = ++store.lastId;
	store.scheduled.push_back(std::move(notification));
	Save();
	return store.lastId;
}

void Notifications::Cancel(int id) {
	Load();
	if (std::erase_if(store.scheduled, [&](const Notification& one) { return one.id == id; }) > 0) {
		Save();
	}
}

void Notifications::CancelScheduled() {
	Load();
	if (!store.scheduled.empty()) {
		store.scheduled.clear();
		Save();
	}
}

void Notifications::ClearShown() {
	Load();
	if (!store.shown.empty()) {
		store.shown.clear();
		Save();
	}
}

const std::vector<Notification>& Notifications::GetScheduled() {
	Load();
	return store.scheduled;
}

const std::vector<Notification>& Notifications::GetShown() {
	Load();
	return store.shown;
}

void Notifications::Check() {
	Load();
	std::vector<Notification> due = TakeDue();
	for (const Notification& notification : due) {
		Log::Info("Notification: " + notification.title + ": " + notification.text);
		if (Device::IsUsingSystem()) {
			ShowOnDesktop(notification);
		}
	}
	if (!due.empty()) {
		Save();
	}
	if (store.scheduled.empty()) {
		timer.Kill();
	}
}
