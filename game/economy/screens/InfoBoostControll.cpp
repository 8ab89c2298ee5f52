#include "game/economy/screens/InfoBoostControll.h"

#include "engine/ui/ListView.h"
#include "game/data/BOOST_TYPE.h"
#include "game/data/GameConfigManager.h"
#include "game/data/ResourceManager.h"
#include "game/data/TableBooster.h"
#include "game/economy/screens/InforBoostItem.h"
#include "game/level/ConfigsManager.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

REGISTER(InfoBoostControll)

void InfoBoostControll::OnStart() {
	Base::OnStart();
	if (auto table = GameConfigManager::Get<TableBooster>()) {
		boosters = table->datas;
	}
	std::erase_if(boosters, [](const BoosterItemCfg& booster) { return booster.is_comming_soon == 1; });
	std::ranges::stable_sort(boosters, {}, &BoosterItemCfg::show_order_infor);
	scrollRect->Init(int(boosters.size()), this, &InfoBoostControll::MakeRow);
}

ListRow* InfoBoostControll::MakeRow(ListView* list, int index) {
	if (index < 0 || index >= int(boosters.size())) {
		return nullptr;
	}
	const BoosterItemCfg& booster = boosters[index];
	std::map<std::string, std::string> values;
	if (BOOST_TYPE(booster.type) == BOOST_TYPE::HAPPY_HOUR) {
		values["TIME"] = std::to_string(Gameplay::ConfigsManager::Instance()->GetRushHourBoostTime());
	}
	ListRow* row = list->NewRow("InforBoostItem");
	auto* item = row->node->Get<InforBoostItem>();
	item->Init(I18nExtension::GetTextI18n(booster.name), I18nExtension::GetTextI18n(booster.content_info, values));
	ResourceManager::LoadSpriteFromCommonAtlas(booster.img, {item, &InforBoostItem::SetIcon});
	return row;
}
