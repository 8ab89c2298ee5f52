#pragma once

#include "engine/values/DateTime.h"
#include "game/data/GameRewardItem.h"
#include "game/data/ResData.h"

#include <memory>
#include <optional>
#include <vector>

struct TeamData;

enum class EMAIL_TYPE : int {
	NORMAL = 0,
	GIFT = 1,
	IMPORTANT = 2,
	FORCESET = 3,            // sets the player's progress, once he agrees
	FORCESET_NO_CONFIRM = 4, // sets it without asking; never listed
	INVITE = 5,              // teams that would like to have the player; made on the device
};

// What a letter changes in the player's wallet as it is read for the first time. Negative: nothing.
struct EmailExtData {
	int disable_interstitial = -1;
	float total_money_spent = -1;
	int buy_in_app_count = -1;
	int auto_action = 1;
	RECORD(disable_interstitial, total_money_spent, buy_in_app_count, auto_action)
};

// A letter of the inbox, as the server sends it.
struct EmailData {
	int id = 0; // -1: made on the device
	std::string title;
	std::string content;
	std::string time_send;
	std::string sent_by;
	std::string expire_time; // of its gift, by the server's clock; empty: never
	int email_type = 0;
	int is_read = 0;
	std::string gift; // JSON: a list of rewards, or for progress {"reward": […], "res": […]}
	int is_for_all = 0;
	std::string tracking_location;
	std::string data_ext; // an EmailExtData
	std::shared_ptr<std::vector<TeamData>> teamInviteData; // of an invitation; never sent
	RECORD(id, title, content, time_send, sent_by, expire_time, email_type, is_read, gift, is_for_all, tracking_location, data_ext)

	EMAIL_TYPE GetType() const { return EMAIL_TYPE(email_type); }
	bool IsForceSet() const { return GetType() == EMAIL_TYPE::FORCESET || GetType() == EMAIL_TYPE::FORCESET_NO_CONFIRM; }
	std::vector<GameRewardItem> ParseRewards() const;
	// The progress that the letter sets. Empty when it can't be read: then the letter must not be applied.
	struct Progress {
		std::vector<GameRewardItem> reward;
		std::vector<ResData> res;
		RECORD(reward, res)
	};
	std::optional<Progress> ParseProgress() const;
	// A time that can't be read becomes the earliest moment, so the gift has expired.
	DateTime TryParseExpireTime() const;
	std::optional<EmailExtData> GetEmailExtData() const;
};
