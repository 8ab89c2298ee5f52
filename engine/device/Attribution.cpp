#include "engine/device/Attribution.h"

#include "engine/device/Device.h"
#include "engine/motion/Tween.h"
#include "engine/network/Http.h"
#include "engine/storage/Json.h"

Listeners<std::string> Attribution::onInstalled;
Listeners<std::string> Attribution::onOpened;
Listeners<std::string> Attribution::onFailed;
Listeners<std::string> Attribution::onInviteLink;

void Attribution::Start(const std::string&, const std::string&) {
	Device::Note("StartAttribution", "");
}

void Attribution::Send(const std::string& event, const std::map<std::string, std::string>& values) {
	Device::Note("SendAttribution", event + (values.empty() ? "" : " " + ToJson(values)));
}

void Attribution::MakeInviteLink(const std::map<std::string, std::string>& values) {
	std::string link = "https://invite.example/brindle";
	char separator = '?';
	for (const auto& [name, value] : values) {
		link += separator + Http::Encode(name) + "=" + Http::Encode(value);
		separator = '&';
	}
	Device::Note("MakeInviteLink", link);
	if (Device::GetAnswer("MakeInviteLink", true)) {
		Tween::DelayedCall(0, [link] { onInviteLink.Raise(link); }).SetRealTime();
	}
}
