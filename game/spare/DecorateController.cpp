#include "game/spare/DecorateController.h"

#include "engine/storage/Json.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "game/spare/DecorateDetailController.h"

REGISTER(DecorateItemController)
REGISTER(DecorateController)

void DecorateItemController::Init(const DecorateData& decoration, DecorateController* popup) {
	data = &decoration;
	controller = popup;
	txtCost->SetText(decoration.costGem);
	imgItem->SetSprite(popup->GetSprite(decoration.image));
	node->Get<Button>()->onClick.Add(this, [this] { controller->OnSelect(this); });
}

DecorateData DecorateItemController::GetLayout() const {
	DecorateData row = *data;
	Vector2 size = imgItem->node->GetSize();
	Vector2 place = imgItem->node->GetAnchoredPosition();
	row.iconWidth = size.x;
	row.iconHeight = size.y;
	row.iconPosX = place.x;
	row.iconPosY = place.y;
	return row;
}

void DecorateController::OnShow() {
	Base::OnShow();
	Init(1);
}

void DecorateController::Init(int resId) {
	currentResId = resId;
	decorateDatas = TableDecorate::GetDecorResDatasCfg(resId);
	if (!decorateDatas) {
		return;
	}
	std::map<int, Node*> rows;
	DecorateItemController* first = nullptr;
	for (const DecorateData& decoration : *decorateDatas) {
		Node*& row = rows[decoration.row];
		if (!row) {
			row = decorateRow->Clone(scrollRect->GetContent());
			row->SetActive(true);
		}
		auto* cell = decorateItem->node->Clone(row)->Get<DecorateItemController>();
		cell->Init(decoration, this);
		cell->node->SetActive(true);
		first = first ? first : cell;
	}
	if (first) {
		OnSelect(first);
	}
	scrollRect->SetVerticalPosition(1);
}

void DecorateController::OnSelect(DecorateItemController* cell) {
	decorateDetailCtrl->Init(*cell->data, this);
}

Sprite* DecorateController::GetSprite(const std::string& name) const {
	Atlas* atlas = decorAtlas.empty() ? nullptr : Atlas::Get(decorAtlas);
	return atlas ? atlas->Find(name) : nullptr;
}

void DecorateController::ExportJson() const {
	std::vector<DecorateData> rows;
	for (const DecorateItemController* cell : scrollRect->GetContent()->GetAllBelow<DecorateItemController>()) {
		rows.push_back(cell->GetLayout());
	}
	Log::Info(ToJson(rows));
}
