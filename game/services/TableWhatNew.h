#pragma once

#include "engine/values/OrderedMap.h"
#include "game/data/ConfigText.h"

// A notice with a picture and a button. Its texts are keys.
struct ModelWhatNew {
	std::string title;
	std::string img_name;
	std::string txt_button;
	std::string content;
	int is_link = 0; // the button opens a link
	std::string link_android;
	std::string link_ios;
	RECORD(title, img_name, txt_button, content, is_link, link_android, link_ios)
};

// What this version brought, and what comes next.
class TableWhatNew {
	CONFIG_TABLE(TableWhatNew, "table_what_new.json")
	OrderedMap<std::string, Json> datas;
	std::optional<ModelWhatNew> modelWhatNew;
	std::optional<ModelWhatNew> modelComingSoon;
};
