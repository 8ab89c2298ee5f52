#include "game/shop/screens/BundleController.h"

#include "game/ads/IronSourceOfferWallManager.h"
#include "game/data/GameConfigManager.h"
#include "game/economy/UIUtils.Packs.h"
#include "game/shop/screens/BundleSmallItem.h"
#include "game/shop/screens/StoreController.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(BundleController)

void BundleController::Init(StoreController* store, bool showAll) {
	storeController = store;
	bool hasOfferWall = IronSourceOfferWallManager::IsUnLockAndAvailable();
	AddBundles(hasOfferWall);
	AddGemPacks(hasOfferWall);
	IsInit = true;
	if (showAll) {
		OnShowMore();
	}
}

void BundleController::AddBundles(bool hasOfferWall) {
	constexpr int shownAtFirst = 2;
	auto table = GameConfigManager::Get<TableBundle>();
	if (!table) {
		return;
	}
	int bundles = 0;
	for (const BundleItemCfg& row : table->datas) {
		bool isWall = row.type == BUNDLE_TYPE::OFFER_WALL;
		if (isWall ? !hasOfferWall : row.dataCfg.empty() || !UIUtils::HasContent(row.dataCfg.front().rewards.config)) {
			continue;
		}
		auto* item = Add<BundleBase>(isWall ? bundleOfferWall : bundleNewItem, int(listItem.size()));
		item->Init(row, storeController);
		item->UpdateUI();
		item->SetDelayShow();
		bundles += !isWall;
		item->node->SetActive(!isWall && bundles <= shownAtFirst);
	}
}

// At first there are two pairs, and the last of their four places leads to all other packs.
void BundleController::AddGemPacks(bool hasOfferWall) {
	constexpr size_t shownAtFirst = 4;
	auto table = GameConfigManager::Get<TableIAP>();
	std::vector<const IAPItemCfg*> packs;
	for (size_t i = 0; table && i < table->datas.size(); i++) {
		if (UIUtils::HasContent(table->datas[i].rewards.config)) {
			packs.push_back(&table->datas[i]);
		}
	}
	using Second = BundleSmallItem::Second;
	for (size_t i = 0; i < packs.size(); i += 2) {
		bool isLast = i + 2 == shownAtFirst;
		auto* pair = Add<BundleSmallItem>(bundleNewItem2, int(listItem.size()));
		pair->Init(packs[i], i + 1 < packs.size() ? packs[i + 1] : nullptr, storeController,
			!isLast ? Second::Pack : hasOfferWall ? Second::OfferWall : Second::More);
		pair->node->SetActive(i < shownAtFirst);
	}
}

// Switched off and on, those that were there already appear once more with the others.
void BundleController::OnShowMore() {
	for (const Ref<StoreItem>& item : listItem) {
		item->node->SetActive(false);
		item->node->SetActive(true);
		static_cast<BundleBase*>(item.Get())->SetActiveItemRoot();
	}
	ResetScroll();
	AudioManager::PlaySoundBtn();
}
