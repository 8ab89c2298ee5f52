#include "game/seasons/screens/PageInforIngredient.h"

#include "engine/ui/Button.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/foundation/NotificationCenter.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/seasons/DataEventCollection.h"
#include "game/seasons/EventManager.h"
#include "game/seasons/screens/IngredientItem.h"
#include "game/seasons/screens/UICollectIngredientProgress.h"
#include "game/seasons/screens/UIRecipes.h"

#include <algorithm>

namespace EventCL {
	REGISTER(PageInforIngredient)

	void PageInforIngredient::OnCreate() {
		btnFind->onClick.Add(this, &PageInforIngredient::OnClickBtnFind);
		btnCook->onClick.Add(this, &PageInforIngredient::OnClickBtnCook);
		btnCookDis->onClick.Add(this, &PageInforIngredient::OnClickBtnCookDis);
		if (progressIngredient) {
			progressIngredient->btnGift->onClick.Add(this, &PageInforIngredient::OnClickBtnGiftBox);
		}
	}

	void PageInforIngredient::InitData(int row) {
		eventData = GameConfigManager::Get<TableEventCollection>()->datas[size_t(row)];
		CheckShowBtnCook();
		ShowCards();
	}

	void PageInforIngredient::ShowCards() {
		const std::array layouts{uiTemplate0, uiTemplate1, uiTemplate2, uiTemplate3, uiTemplate4, uiTemplate5, uiTemplate6, uiTemplate7, uiTemplate8};
		const std::array lists{&listIngredient, &listIngredient2, &listIngredient3, &listIngredient4, &listIngredient5, &listIngredient6, &listIngredient7,
			&listIngredient8, &listIngredient9};
		int version = eventData->ui_version;
		if (version == 0 && !uiTemplate0) { // the table names no layout: then it is the one that the template has
			version = int(std::ranges::find_if(layouts, &Ref<Node>::IsAlive) - layouts.begin());
		}
		for (int i = 0; i < int(layouts.size()); i++) {
			if (layouts[size_t(i)]) {
				layouts[size_t(i)]->SetActive(i == version);
			}
		}
		const Cards& cards = *lists[version >= 1 && version < int(lists.size()) ? size_t(version) : 0];
		for (int i = 0; i < int(cards.size()); i++) {
			const bool isUsed = i < int(eventData->ingredient_datas.size());
			cards[size_t(i)]->node->SetActive(true);
			isUsed ? cards[size_t(i)]->InitData(eventData, this) : cards[size_t(i)]->DisableStatus();
		}
	}

	// --- cooking ---

	int PageInforIngredient::CountClaimed() const {
		auto* progress = DataManager::Get<DataEventCollection>();
		return int(std::ranges::count_if(eventData->ingredient_datas,
			[&](const IngredientData& item) { return progress->IsClaimed(eventData->event_id, item.id); }));
	}

	void PageInforIngredient::ShowButton(const Button* shown) {
		for (const Ref<Button>& button : {btnFind, btnCook, btnCookDis}) {
			button->node->SetActive(button == shown);
		}
	}

	void PageInforIngredient::CheckShowBtnCook() {
		const bool isOpen = EventManager::GetTimeRemainingByEvent(*eventData) > 0;
		if (progressIngredient) {
			progressIngredient->node->SetActive(isOpen && eventData->ui_version > 1);
		}
		if (!isOpen) {
			ShowButton(nullptr);
			return;
		}
		if (DataManager::Get<DataEventCollection>()->IsClaimed(eventData->event_id, eventData->final_ingredient.id)) {
			ShowButton(nullptr);
			SetTotalProgressDone();
			return;
		}
		const int count = CountClaimed();
		const int total = int(eventData->ingredient_datas.size());
		if (count == total) {
			ShowButton(btnCook);
			UIRecipes::Instance->ShowTut({this, &PageInforIngredient::OnClickBtnCook});
		} else {
			ShowButton(eventData->ui_version > 1 ? btnFind : btnCookDis);
		}
		if (progressIngredient) {
			progressIngredient->Show(count, total);
		}
	}

	void PageInforIngredient::SetTotalProgressDone() {
		if (progressIngredient && eventData->ui_version > 1) {
			progressIngredient->ShowDone(int(eventData->ingredient_datas.size()));
		}
	}

	void PageInforIngredient::OnClickBtnCook() {
		UIRecipes* window = UIRecipes::Instance;
		window->HideTut();
		window->ShowPreventTouchDark();
		EventManager::LoadPrefabCook(*eventData, window->creatSpinePos, {this, &PageInforIngredient::OnCooked});
	}

	// Tells the dish's page (PageInforFood), which shows it.
	void PageInforIngredient::OnCooked() {
		UIRecipes::Instance->HidePreventTouchDark();
		btnCook->node->SetActive(false);
		NotificationCenter::DefaultCenter()->PostNotification(std::to_string(eventData->event_id));
	}

	// --- other buttons ---

	void PageInforIngredient::OnClickBtnFind() {
		if (UISelectLevel* levels = UISelectLevel::Instance()) {
			levels->OnClickBtnNextLevel();
		}
	}

	void PageInforIngredient::OnClickBtnGiftBox() {
		Node* gift = progressIngredient->btnGift->node;
		UIRecipes::Instance->ShowRewarBoxAll(gift->ToWorld({0, gift->GetSize().y / 2}), eventData->final_ingredient.rewards);
	}
}
