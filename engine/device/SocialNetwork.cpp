#include "engine/device/SocialNetwork.h"

#include "engine/device/Device.h"
#include "engine/motion/Tween.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Files.h"
#include "engine/values/Strings.h"

#include <algorithm>
#include <set>

namespace {
	constexpr size_t PAGE = 100; // friends in one answer

	struct AppRequest {
		std::string id;
		std::string from; // another account
		std::string created_time;
		std::string message;
		std::string data; // of the game
		RECORD(id, from, created_time, message, data)
	};
	struct Account {
		std::string id;
		std::string name;
		std::string email;
		std::vector<std::string> friends;
		std::vector<AppRequest> requests;
		RECORD(id, name, email, friends, requests)
	};

	std::string holder;
	std::set<std::string> answered; // requests that are gone

	std::vector<Account> ReadAccounts() {
		std::vector<Account> accounts;
		Guard("SocialNetwork", [&] {
			std::string file = Files::Resource("SocialNetwork");
			accounts = Json::Read<std::vector<Account>>(file.empty() ? "" : Files::ReadText(file), file).value_or(accounts);
		});
		return accounts;
	}

	// A nameless one for an id that isn't there.
	Account Find(const std::string& id) {
		for (const Account& account : ReadAccounts()) {
			if (account.id == id) {
				return account;
			}
		}
		return {.id = id, .name = id};
	}

	std::string GetHolder() {
		std::vector<Account> accounts = holder.empty() ? ReadAccounts() : std::vector<Account>();
		return accounts.empty() ? holder : accounts[0].id;
	}

	// The network's own memory on this device.
	std::string GetFile() {
		return Files::Join(Files::Data(), "social_network");
	}

	std::string GetSignedIn() {
		return Files::Exists(GetFile()) ? Files::ReadText(GetFile()) : "";
	}

	template <class Call>
	void Later(Call call) {
		Tween::DelayedCall(0.5f, std::move(call)).SetRealTime();
	}

	Json Describe(const std::string& id) {
		return Json::Object({{"id", id}, {"name", Find(id).name}});
	}

	Json GetFriends(const Account& me, size_t from) {
		Json page = Json::List();
		size_t end = std::min(from + PAGE, me.friends.size());
		for (size_t i = from; i < end; i++) {
			page.Add(Describe(me.friends[i]));
		}
		Json answer = Json::Object({{"data", page}});
		if (page.Size() > 0) {
			answer.Set("paging", Json::Object({{"cursors", Json::Object({{"after", std::to_string(end)}})}}));
		}
		return answer;
	}

	Json GetRequests(const Account& me) {
		Json waiting = Json::List();
		for (const AppRequest& request : me.requests) {
			if (!answered.contains(request.id)) {
				waiting.Add(Json::Object({{"created_time", request.created_time}, {"message", request.message}, {"id", request.id}, {"data", request.data},
					{"to", Describe(me.id)}, {"from", Describe(request.from)}}));
			}
		}
		return Json::Object({{"data", waiting}});
	}

	// The number behind "after=".
	size_t GetCursor(const std::string& query) {
		size_t place = query.find("after=");
		return place == std::string::npos ? 0 : Json(query.substr(place + 6)).Int();
	}

	Json Answer(const std::string& query) {
		const Account me = Find(GetSignedIn());
		if (Strings::Contains(query, "friends?")) {
			return GetFriends(me, GetCursor(query));
		}
		if (Strings::Contains(query, "apprequests")) {
			return GetRequests(me);
		}
		return Json::Object({{"id", me.id}, {"name", me.name}, {"email", me.email}});
	}

	std::string FindProblem() {
		return !SocialNetwork::IsSignedIn() ? "nobody has signed in" : Device::GetAnswer("AskSocialNetwork", true) ? "" : "nobody answers";
	}
}

bool SocialNetwork::IsSignedIn() {
	return !GetSignedIn().empty();
}

void SocialNetwork::SignIn(const std::vector<std::string>& permissions, Action<bool> onDone) {
	Device::Note("SignIn", Strings::Join(permissions, ","));
	Later([onDone] {
		bool isWanted = Device::GetAnswer("SignIn", true) && !GetHolder().empty();
		if (isWanted) {
			Guard("SocialNetwork", [] { Files::Write(GetFile(), GetHolder()); });
		}
		onDone(isWanted);
	});
}

void SocialNetwork::SignOut() {
	Device::Note("SignOut", "");
	Files::Delete(GetFile());
}

// Whoever knows the accounts could make it: good enough for people who don't exist.
std::string SocialNetwork::GetToken() {
	return IsSignedIn() ? Strings::ToHex(Crypto::Sha256("the social network knows " + GetSignedIn())) : "";
}

void SocialNetwork::Get(const std::string& query, Action<Json, std::string> onAnswer) {
	Device::Note("AskSocialNetwork", query);
	Later([query, onAnswer] {
		std::string problem = FindProblem();
		onAnswer(problem.empty() ? Answer(query) : Json(), problem);
	});
}

void SocialNetwork::Delete(const std::string& id, Action<Json, std::string> onAnswer) {
	Device::Note("DeleteAppRequest", id);
	Later([id, onAnswer] {
		std::string problem = FindProblem();
		if (problem.empty()) {
			answered.insert(id);
		}
		onAnswer(problem.empty() ? Json::Object({{"success", true}}) : Json(), problem);
	});
}

void SocialNetwork::Send(const Request& request, Action<Json, std::string> onAnswer) {
	Device::Note("SendAppRequest", Strings::Join(request.to, ",") + " " + request.data);
	Later([request, onAnswer] {
		std::string problem = FindProblem();
		if (problem.empty() && !Device::GetAnswer("SendAppRequest", true)) {
			problem = "the player has closed the window";
		}
		Json ids = Json::List();
		for (const std::string& id : request.to) {
			ids.Add(id);
		}
		onAnswer(problem.empty() ? Json::Object({{"to", ids}}) : Json(), problem);
	});
}

void SocialNetwork::SetAccount(const std::string& id) {
	holder = id;
}
