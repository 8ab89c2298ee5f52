#pragma once

#include "game/data/ConfigText.h"
#include "game/seasons/IngredientData.h"

namespace EventCL {
	// A recipe book: a dish, what goes into it, and when it can be cooked.
	struct EventData {
		std::string event_name;
		int event_id = 0;
		std::string time_from; // of the server
		std::string time_to;
		int goal_add_wkz = 200; // coins from which on a run of the weekly event brings something
		int require_bundle_ui_version = 0;
		std::string prefab_cook; // a template of the bundle "eventcl", with its animation
		std::string anim_cook;
		int ui_version = 0; // the layout of the ingredients' page
		int ui_infor_template = -1;
		int ui_page_info_idx = 0; // which of the dish's pages is taken
		std::string img_bg;
		IngredientData final_ingredient; // the dish
		std::vector<IngredientData> ingredient_datas;
		RECORD(event_name, event_id, time_from, time_to, goal_add_wkz, require_bundle_ui_version, prefab_cook, anim_cook, ui_version, ui_infor_template,
			ui_page_info_idx, img_bg, final_ingredient, ingredient_datas)

		// The same book comes back after some months, with an event_id of its own that ends with this: the paper to which the window
		// turns, and a part of its texts' keys.
		int GetBook() const { return event_id % 100; }
		std::string GetImageBgName() const { return img_bg.empty() ? "card" : img_bg; }
		const IngredientData* FindIngredient(int id) const; // null when there is none
	};
}

// All recipe books, also those that are over. Whoever keeps one shares it: the table may be read anew.
class TableEventCollection {
	CONFIG_TABLE(TableEventCollection, "table_event_collection.json")
	static constexpr const char* TABLE_NAME = FILE_NAME;
	std::vector<std::shared_ptr<EventCL::EventData>> datas;
};
