#pragma once

#include "engine/core/Members.h"

#include <optional>
#include <string>

// When such a popup is shown, and where its button stands on the map.
struct EventPopupCondition {
	int button_align = 1;    // 1: in the left column
	int button_position = 0; // 1: as the first one
	// For players who have spent that much, if both are set; and who have bought that often. -1: not set.
	float purchase_spent_min = -1;
	float purchase_spent_max = -1;
	int total_iap_count = -1;
	RECORD(button_align, button_position, purchase_spent_min, purchase_spent_max, total_iap_count)
};

// A popup that the server announces.
struct EventPopupData {
	int id = 0;
	int force_view = 0; // 1: at the first chance of each start
	std::string img_small;
	int show_in_list = 0;
	std::string asset_url; // the bundle with its template, when the type is 0. Its file is named by the MD5 of this.
	int show_times = 0;
	int check_type = 0; // 0: no box to tick; 1: "Don't show"; 2: "Don't show today"
	std::string bundle_name; // the template in that bundle
	std::string promote_iap_cfg;
	std::string promote_bundle_cfg;
	int template_type = 0; // 0: from the bundle; 1 to 4: the app's own templates
	std::string img_url;
	std::string data; // its buttons, as JSON
	int show_map_count = 0;
	std::string show_condition; // as JSON
	std::string note;
	// None when there are no conditions, or they can't be read, which is logged.
	std::optional<EventPopupCondition> ParseCondition() const;
	RECORD(id, force_view, img_small, show_in_list, asset_url, show_times, check_type, bundle_name, promote_iap_cfg,
		promote_bundle_cfg, template_type, img_url, data, show_map_count, show_condition, note)
};
