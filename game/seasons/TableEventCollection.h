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
		int goal_add_wkz = 200; // a run of the weekly event counts for an ingredient from so many coins on
		int require_bundle_ui_version = 0;
		std::string prefab_cook; // a template of the bundle "eventcl", with its animation
		std::string anim_cook;
		int ui_version = 0; // the layout of the ingredients' page; from 2 on it has a progress bar, and a button for the next level
		int ui_infor_template = -1;
		int ui_page_info_idx = 0; // which of the dish's pages is shown
		std::string img_bg;
		IngredientData final_ingredient; // the dish
		std::vector<IngredientData> ingredient_datas;
		RECORD(event_name, event_id, time_from, time_to, goal_add_wkz, require_bundle_ui_version, prefab_cook, anim_cook, ui_version, ui_infor_template,
			ui_page_info_idx, img_bg, final_ingredient, ingredient_datas)

		// The number of the book, as in its paper and its texts' keys. A book comes back after some months with a new event_id, but the
		// same last two digits.
		int GetBook() const { return event_id % 100; }
		const IngredientData* FindIngredient(int id) const; // null when there is none

		// --- nothing calls these yet ---
		std::string GetImageBgName() const { return img_bg.empty() ? "card" : img_bg; }
	};
}

// All recipe books, also those that are over, in the order of GetBook() from 1 on: the window makes its pages and their texts by the rows.
// They are shared, since the table may be read anew while one is shown.
class TableEventCollection {
	CONFIG_TABLE(TableEventCollection, "table_event_collection.json")
	std::vector<std::shared_ptr<EventCL::EventData>> datas;

	// --- nothing calls these yet ---
	static constexpr const char* TABLE_NAME = FILE_NAME;
};
