#pragma once

#include "engine/storage/Json.h"

#include <map>
#include <memory>

// What the game server answered to a command. Where the answer says more than whether it worked, it has a record of its own:
//
//	struct APITeamMeResult : APIResultBase {
//		std::optional<TeamData> team_info;
//
//	protected:
//		void Read(const Json& answer) override { team_info = Json::Read<TeamData>(dataResponse["team_info"].Text()); }
//	};
//
// and in a source file:
//
//	REGISTER_RESULT(APITeamMeResult, "team_me") // now whoever sends that command gets one of these
struct APIResultBase {
	virtual ~APIResultBase() = default;

	std::string status; // "0": it went well
	std::string msg;    // a text for the player, or its key
	std::string data;   // as JSON text
	std::string msg_params;

	Json dataResponse; // the data when it is an object, else null
	Json dataJArray;   // the data when it is a list, else null
	std::map<std::string, std::string> msg_params_dict; // the values in the message; only beside an object

	virtual bool IsSucessRequest() const { return status == "0"; }
	std::string GetMessage() const { return msg.empty() ? "unexpected_error_msg" : msg; }

	// Fills the record from the whole answer. What can't be read is logged, and the rest kept.
	void Parse(const std::string& text);
	// The record for this command's answer, filled.
	static std::shared_ptr<APIResultBase> ParseFor(const std::string& protocol, const std::string& text);

	// The answer as that record; null when it is another one, or the server has refused.
	template <class Result>
	static std::shared_ptr<Result> Accepted(const std::shared_ptr<APIResultBase>& answer) {
		auto result = std::dynamic_pointer_cast<Result>(answer);
		return result && result->IsSucessRequest() ? result : nullptr;
	}

	// Makes a record known: use REGISTER_RESULT.
	using Make = std::shared_ptr<APIResultBase> (*)();
	static bool AddResult(std::initializer_list<const char*> protocols, Make make);

protected:
	// Reads what only this record has, once the members above are filled. Mostly from dataResponse or dataJArray; the answer
	// is the whole of it.
	virtual void Read([[maybe_unused]] const Json& answer) {}
	// Fills a member as a whole, or not at all when something in it can't be read.
	template <class T>
	static void Fill(T& member, const Json& value) {
		T filled;
		FromJson(filled, value);
		member = std::move(filled);
	}

private:
	void ReadEnvelope(const Json& answer);
};

// Several commands may share a record.
#define REGISTER_RESULT(Result, ...) \
	[[maybe_unused]] static const bool Result##IsKnown = \
		APIResultBase::AddResult({__VA_ARGS__}, []() -> std::shared_ptr<APIResultBase> { return std::make_shared<Result>(); });
