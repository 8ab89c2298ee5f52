#include "game/social/screens/ChooseRestController.h"

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/ResourceManager.h"
#include "game/social/TableSocial.h"
#include "game/ui/screens/TipText.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(ChooseRestController)
REGISTER(ChooseRestItem)

void ChooseRestController::OnStart() {
	btnAsk->onClick.Add(this, &ChooseRestController::OnClickBtnAsk);
}

void ChooseRestController::OnShow() {
	Base::OnShow();
	currentRestItem = nullptr;
	if (listRestItems.empty()) {
		Init();
	}
}

// The newest one comes first.
void ChooseRestController::Init() {
	const auto& restaurants = APIItemMapSupport::ListItemMap;
	for (auto restaurant = restaurants.rbegin(); restaurant != restaurants.rend(); ++restaurant) {
		const int id = restaurant->id_map;
		if (!GameUtils::IsRestaurantUnLocked(id) && !APIItemMapSupport::IsFirstRest(id)) {
			continue;
		}
		Node* item = chooseRestItem->node->Clone(scrollRect->GetContent());
		item->SetActive(true);
		listRestItems.push_back(item->Get<ChooseRestItem>());
		listRestItems.back()->Init(id, this);
	}
	scrollRect->SetHorizontalPosition(0);
}

void ChooseRestController::OnSelect(ChooseRestItem* item) {
	AudioManager::PlaySoundBtn();
	currentRestItem = currentRestItem.Get() == item ? nullptr : item;
	for (const Ref<ChooseRestItem>& other : listRestItems) {
		other->Mark(other.Get() == currentRestItem.Get());
	}
}

void ChooseRestController::OnClickBtnAsk() {
	if (!currentRestItem) {
		TipText::Create(btnAsk->node, TipDirection::Up, "Social/select_a_rest_to_ask", {.textWidth = 400});
		return;
	}
	const Action<> onSend = OnSendCallBack;
	OnClickBtnClose();
	onSend();
}

// --- a restaurant ---

void ChooseRestItem::Init(int restaurant, ChooseRestController* controller) {
	id_map = restaurant;
	btnChoose->onClick.Add(Action<>(controller, [this, controller] { controller->OnSelect(this); }));
	UpdateUi();
}

void ChooseRestItem::UpdateUi() {
	txtName->SetText(APIItemMapSupport::GetNameRestI18(id_map));
	txtQuantity->SetText(TableSocial::GetRules().helpCoinAmountTotal);
	ResourceManager::LoadIconCoin(id_map, {this, [this](Sprite* coin) { imgRest->SetSprite(coin); }});
}

void ChooseRestItem::Mark(bool isChosen) {
	checkMark->SetActive(isChosen);
}
