#include "engine/storage/Files.h"
#include "game/data/GameConfigManager.h"
#include "game/shop/TableStarterPack.h"

#include <algorithm>

static constexpr int NORMAL = 0;
static constexpr int SUPER = 2;

static const StarterPackItemCfg* FindPack(const std::vector<StarterPackItemCfg>& packs, int resId, int type) {
	auto pack = std::find_if(packs.begin(), packs.end(), [=](const StarterPackItemCfg& row) { return row.resId == resId && row.type == type; });
	return pack == packs.end() ? nullptr : &*pack;
}

void GameConfigManager::ExportStarterPackJson() {
	auto table = Get<TableStarterPack>();
	if (!table) {
		return;
	}
	std::vector<StarterPackItemCfg> packs = table->listCfg;
	const StarterPackItemCfg* model = FindPack(table->listCfg, 4, SUPER);
	for (const StarterPackItemCfg& row : table->listCfg) {
		const StarterPackItemCfg* normal = FindPack(packs, row.resId, NORMAL);
		if (!model || !normal || FindPack(packs, row.resId, SUPER)) {
			continue;
		}
		StarterPackItemCfg pack = normal->CloneObject();
		pack.name = "st_super_" + std::to_string(row.resId);
		pack.type = SUPER;
		pack.rewards = model->rewards;
		pack.rewards_new = model->rewards_new;
		pack.price = model->price;
		pack.productId = model->productId;
		packs.push_back(pack);
	}
	std::stable_sort(packs.begin(), packs.end(), [](const StarterPackItemCfg& a, const StarterPackItemCfg& b) {
		return std::pair(a.resId, a.type) < std::pair(b.resId, b.type);
	});
	Files::Write(Files::Join(Files::Data(), "table_stater_pack_super.json"), ToJson(packs));
}
