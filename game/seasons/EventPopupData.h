#pragma once

#include "engine/values/DateTime.h"
#include "game/ui/texts/KeyValueObj.h"

#include <optional>
#include <string>
#include <vector>

// How the player can keep a popup away, with a tick in its window.
enum class EVENT_POPUP_SETTING : int { NONE, DONT_SHOW, DONT_SHOW_TODAY };

enum class EVENT_POPUP_BTN_COLOR : int { BLUE, GREEN, YELLOW, RED };

// What a button of such a popup does.
enum class EVENT_BUTTON_ACTION : int {
	OPEN_IAP_GEM = 0,
	OPEN_IAP_BUNDLE = 1,
	OPEN_IAP_BOOST = 2,
	OPEN_EVENT = 3, // only closes the popup, as CLOSE_POPUP does
	OPEN_WEB_URL = 4,
	BUY_IAP_SPECIAL_OFFER = 5,
	CLAIM_REWARD = 6,
	CALL_API = 7,
	CLOSE_POPUP = 8,
	OPEN_POPUP = 9,
	OPEN_EVENT_QM = 10,
};

struct EventPopupBtnCfg {
	EVENT_POPUP_BTN_COLOR btn0_color = EVENT_POPUP_BTN_COLOR::BLUE;
	std::string btn0_text;
	EVENT_BUTTON_ACTION btn0_action = EVENT_BUTTON_ACTION::OPEN_IAP_GEM;
	EVENT_POPUP_BTN_COLOR btn1_color = EVENT_POPUP_BTN_COLOR::BLUE;
	std::string btn1_text;
	EVENT_BUTTON_ACTION btn1_action = EVENT_BUTTON_ACTION::OPEN_IAP_GEM;
	RECORD(btn0_color, btn0_text, btn0_action, btn1_color, btn1_text, btn1_action)
};

// What fills one of the app's own templates.
struct EventPopupCfg {
	int setting = 0; // not used by the game: see EventPopupData::check_type
	int settingCheckBox = 0; // 1: the tick is there from the start
	EventPopupBtnCfg btnCfg;
	std::optional<std::vector<KeyValueObj>> keyValueCfg; // values for the buttons' actions, such as an address
	int event_qm_id = 0; // the competition that a button opens
	RECORD(setting, settingCheckBox, btnCfg, keyValueCfg, event_qm_id)
};

// When a popup is shown, to whom, and where its button stands on the map. Keys are names that the server makes up; under each, the
// popups' store keeps 1 once it was set.
struct EventPopupCondition {
	// --- to whom ---
	int unlockAtResId = 0; // players who have come to this restaurant's level unlockAtLvl; 0: everybody
	int unlockAtLvl = 0;
	float purchase_spent_min = -1; // players who have spent between min and max; -1 in one of them: everybody
	float purchase_spent_max = -1;
	int total_iap_count = -1; // players who have bought exactly that often; -1: everybody
	std::vector<std::string> target_contries_code;
	std::vector<std::string> target_contries;
	std::vector<std::string> user_segment_filter;
	std::string ab_test_variant;
	int for_new_user = -1; // 1: players of the new economy, 0: of the old one

	// --- after what ---
	std::string show_if_has_key;
	std::vector<std::string> dont_show_has_keys;
	std::string set_key_claim;     // set once a gift or pack was taken
	std::string set_key_buy_offer; // the same for packs only
	std::vector<int> set_ids_when_click_btn;        // these numbers are noted for good once a gift or pack was taken
	std::vector<int> show_if_has_ids_click_btn;     // only if one of these numbers was noted
	std::vector<int> ignored_ids_session_click_btn; // not if one of these popups has given something since the start
	int is_event_endless = 0;   // 1: while the weekly event runs
	int is_special_event = 0;   // 1: while the card event is offered

	// --- how often ---
	int show_limit_per_day = 0;
	int show_after_seconds = 0;
	// From 1 on, the popup comes more than once since the start, and so many wins (EventPopupUtils::countWinLevel) undo the player's tick.
	int show_by_win_count = -1;
	// Marks: a popup that is shown can leave one under any number, for others to ask for.
	int need_set_view_id = 0;   // leaves this mark, for which view_if_id waits time_next_view seconds
	int time_next_view = 0;
	int view_if_id = 0;         // shown only with this mark
	int show_if_other_day = 0;  // 1: that mark counts on every day but its own
	int view_if_not_id = 0;     // not shown with this mark, from the moment it is left
	std::string clear_view_ids; // takes these marks away; as JSON

	// --- what belongs to it ---
	// What its window and its button on the map count down to, by the server's clock. The popup itself still comes after that.
	std::string count_down_to;
	std::string video_url;
	std::string button_bundle_url;
	std::string button_bundle_name;
	int button_align = 1;    // 1: in the left column
	int button_position = 0; // 1: as the first one
	int is_iap_offer = 0;    // 1: also offered to players who lack gems for something

	// --- not used by the game ---
	float sale_ratio = 0;
	int show_if_id_expried = 0;
	std::string show_if_has_download_key;
	int show_button = 0;
	std::string iapKey;
	float product_price = 0;
	std::string track_name;
	RECORD(show_if_has_key, show_if_id_expried, set_key_claim, show_if_has_download_key, set_key_buy_offer, unlockAtResId, unlockAtLvl,
		show_limit_per_day, count_down_to, is_event_endless, show_by_win_count, is_special_event, sale_ratio, show_after_seconds, view_if_id,
		view_if_not_id, need_set_view_id, clear_view_ids, time_next_view, show_if_other_day, show_button, button_bundle_url, button_bundle_name,
		button_align, button_position, iapKey, purchase_spent_min, purchase_spent_max, target_contries_code, target_contries, ab_test_variant,
		total_iap_count, for_new_user, set_ids_when_click_btn, show_if_has_ids_click_btn, ignored_ids_session_click_btn, dont_show_has_keys,
		product_price, video_url, user_segment_filter, track_name, is_iap_offer)

	// The player has spent as much, and bought as often, as the condition asks for.
	bool IsForBuyer() const;
	// The player has taken the popup's gift or pack.
	bool IsTaken() const;
	// The popup's end. Without a readable one it is DateTime(), which is long over.
	DateTime GetTimeCountDownTo() const;
	// Whole seconds until then, below 0 once it is over.
	int GetTimeCountDownRemaining() const;
};

// A popup that the server announces.
struct EventPopupData {
	int id = 0;
	int force_view = 0; // 1: at the first chance of each start
	std::string asset_url; // the address of the bundle with its template, if template_type is 0
	EVENT_POPUP_SETTING check_type = EVENT_POPUP_SETTING::NONE; // what the tick in its window does
	std::string bundle_name; // the template in that bundle
	std::string promote_iap_cfg;    // better packs for the shop, as JSON
	std::string promote_bundle_cfg;
	int template_type = 0; // 0: from the bundle; 1 to 4: the app's own templates
	std::string img_url;
	std::string data; // what fills the template, as JSON
	int show_map_count = 0; // not before so many returns from a level
	std::string show_condition; // as JSON

	// --- not used by the game ---
	std::string img_small;
	int show_in_list = 0;
	int show_times = 0;
	std::string note;
	RECORD(id, force_view, img_small, show_in_list, asset_url, show_times, check_type, bundle_name, promote_iap_cfg,
		promote_bundle_cfg, template_type, img_url, data, show_map_count, show_condition, note)

	// Read show_condition and data. Nothing when the text is empty or can't be read.
	std::optional<EventPopupCondition> ParseCondition() const;
	std::optional<EventPopupCfg> ParseEventPopupCfg() const;
	// The seconds until its end; -1 without conditions.
	int GetCountDownRemaing() const;
};
