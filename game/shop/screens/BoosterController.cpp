#include "game/shop/screens/BoosterController.h"

#include "game/data/BOOST_TYPE.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableBooster.h"
#include "game/foundation/MonoExtensions.h"
#include "game/shop/BoosterSalesManager.h"
#include "game/shop/screens/BoosterItem.h"
#include "game/shop/screens/StoreController.h"
#include "game/ui/screens/MsgIndicatorController.h"

REGISTER(BoosterController)

// A new table may name a booster that this game doesn't have, or no number of them: the player would pay for nothing.
static bool HasContent(const BoosterItemCfg& row) {
	return row.rewards > 0 && row.type >= 0 && row.type < int(BOOST_TYPE::BOOST_TYPE_COUNT);
}

void BoosterController::Init(StoreController* store) {
	storeController = store;
	if (auto table = GameConfigManager::Get<TableBooster>()) {
		for (const BoosterItemCfg& row : table->datas) {
			if (row.hide != 1 && (row.is_comming_soon == 1 || HasContent(row))) {
				auto* item = Add<BoosterItem>(row.is_comming_soon == 1 ? store->boosterItemCommingSoon : store->boosterItem, int(listItem.size()));
				item->Init(row, this, store);
				item->SetDelayShow();
			}
		}
	}
	IsInit = true;
}

void BoosterController::OnStart() {
	scrollRect->onBeginDrag.Add(Action<const PointerEvent&>(this, [this](const PointerEvent&) { HideMsg(); }));
}

void BoosterController::OnDisable() {
	HideMsg();
}

BoosterItem* BoosterController::GetItem(size_t index) const {
	return static_cast<BoosterItem*>(listItem[index].Get());
}

// --- the sale ---

void BoosterController::UpdateSalesBooster() {
	salesRoutine.Stop();
	salesRoutine = MonoExtensions::InvokeRepeatingSafe(this, &BoosterController::UpdateSalesBoosterItem, 0, 2);
}

void BoosterController::UpdateSalesBoosterItem() {
	if (BoosterSalesManager::IsAvailable()) {
		BoosterSalesManager::SetSalseBooster(BoosterSalesManager::FindRandomBoosters());
		BoosterSalesManager::SaveTime();
	}
	int onSale = BoosterSalesManager::GetSaleBooster();
	for (size_t i = 0; i < listItem.size(); i++) {
		GetItem(i)->UpdateSales(int(GetItem(i)->GetBooster()) == onSale);
	}
}

// --- lessons ---

void BoosterController::BuyBoostTutorial(BOOST_TYPE type) {
	for (size_t i = 0; i < listItem.size(); i++) {
		if (GetItem(i)->GetBooster() == type) {
			GetItem(i)->BuyBoostTutorial();
			return;
		}
	}
}

// --- what they are for ---

void BoosterController::ToggleMsg(Node* place, const std::string& term, const std::map<std::string, std::string>& values) {
	constexpr float seconds = 4;
	bool isShown = bubble && bubble->node->IsActive() && bubblePlace == place;
	HideMsg();
	if (isShown) {
		return;
	}
	if (!bubble) {
		MsgIndicatorController::CreateWithMulti(term, values, {}, {}, {this, [this](MsgIndicatorController* made) { bubble = made; }}, node);
	} else {
		bubble->InitMulti(term, values, {}, {});
	}
	bubblePlace = place;
	bubble->SetPosition(place->GetPosition());
	bubble->OnShow(seconds);
	bubble->AutoSize();
	bubble->KeepOnScreen();
}

void BoosterController::HideMsg() {
	if (bubble) {
		bubble->node->SetActive(false);
	}
}
