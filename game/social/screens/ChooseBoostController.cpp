#include "game/social/screens/ChooseBoostController.h"

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/data/ResourceManager.h"
#include "game/ui/screens/TipText.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(ChooseBoostController)
REGISTER(ChooseBoostItem)

void ChooseBoostController::OnStart() {
	btnSend->onClick.Add(this, &ChooseBoostController::OnClickBtnSend);
}

void ChooseBoostController::OnShow() {
	chooseBoostData.reset();
	Base::OnShow();
}

void ChooseBoostController::InitData(Action<> newOnSend) {
	for (const ChooseBoostData& boost : datas.chooseBoostDatas) {
		Node* item = chooseBoostItem->node->Clone(scrollBoost->GetContent());
		item->SetActive(true);
		listBoostItem.push_back(item->Get<ChooseBoostItem>());
		listBoostItem.back()->Init(boost, this);
	}
	scrollBoost->SetHorizontalPosition(0);
	onSend = std::move(newOnSend);
}

void ChooseBoostController::OnSelect(ChooseBoostItem* item) {
	AudioManager::PlaySoundBtn();
	chooseBoostData = item->data;
	for (const Ref<ChooseBoostItem>& other : listBoostItem) {
		other->Mark(other.Get() == item);
	}
}

void ChooseBoostController::OnClickBtnSend() {
	if (!chooseBoostData) {
		TipText::Create(btnSend->node, TipDirection::Up, "Social/you_must_select_a_boost", {.textWidth = 400});
		return;
	}
	const Action<> send = onSend;
	OnClickBtnClose();
	send();
}

// --- a booster ---

void ChooseBoostItem::Init(const ChooseBoostData& boost, ChooseBoostController* controller) {
	data = boost;
	I18nExtension::SetTextI18n(txtName, boost.name);
	ResourceManager::LoadCommonAtlas({this, [this](Atlas* atlas) { imgIcon->SetSprite(atlas->Find(data.img)); }});
	btnChoose->onClick.Add(Action<>(controller, [this, controller] { controller->OnSelect(this); }));
}

void ChooseBoostItem::Mark(bool isChosen) {
	imgMark->SetActive(isChosen);
}
