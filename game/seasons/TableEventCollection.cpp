#include "game/seasons/TableEventCollection.h"

#include "game/data/GameConfigManager.h"

#include <algorithm>

REGISTER_TABLE(TableEventCollection)

std::shared_ptr<TableEventCollection> TableEventCollection::Parse(const ConfigText& file) {
	std::vector<EventCL::EventData> books;
	file.Fill(books);
	auto table = std::make_shared<TableEventCollection>();
	for (EventCL::EventData& book : books) {
		table->datas.push_back(std::make_shared<EventCL::EventData>(std::move(book)));
	}
	return table;
}

const EventCL::IngredientData* EventCL::EventData::FindIngredient(int id) const {
	auto found = std::ranges::find(ingredient_datas, id, &IngredientData::id);
	return found == ingredient_datas.end() ? nullptr : &*found;
}
