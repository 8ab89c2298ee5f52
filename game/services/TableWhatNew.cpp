#include "game/services/TableWhatNew.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableWhatNew)

static std::optional<ModelWhatNew> ReadNotice(const TableWhatNew& table, const std::string& name) {
	auto notice = table.datas.find(name);
	if (notice == table.datas.end() || notice->second.IsNull()) {
		return {};
	}
	ModelWhatNew model;
	FromJson(model, notice->second);
	return model;
}

std::shared_ptr<TableWhatNew> TableWhatNew::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableWhatNew>();
	file.Fill(table->datas);
	table->modelWhatNew = ReadNotice(*table, "what_new");
	table->modelComingSoon = ReadNotice(*table, "coming_soon");
	return table;
}
