#pragma once

#include "game/spare/TableDecorate.h"
#include "game/ui/popups/UIPopWindows.h"

class DecorateController;
class DecorateDetailController;
class Image;
class ScrollView;

// A decoration's cell. Its own button selects it.
class DecorateItemController : public Component {
public:
	const DecorateData* data = nullptr; // a row of the table that the popup keeps

	void Init(const DecorateData& decoration, DecorateController* popup);
	// Its row of the table, with its picture as it lies now.
	DecorateData GetLayout() const;

private:
	Ref<Image> imgItem;
	Ref<Text> txtCost;
	Ref<DecorateController> controller;

	COMPONENT(DecorateItemController, Component, imgItem, txtCost)
};

// Sells decorations for a restaurant: rows of cells, and what is known of the selected one. Nothing opens it until a
// restaurant has some, so its template and its pictures are still to come.
class DecorateController : public UIPopWindows {
public:
	int currentResId = 1;

	void OnShow() override;
	// Without a table nothing is shown.
	void Init(int resId);
	void OnSelect(DecorateItemController* cell);
	// Null when there is no such picture.
	Sprite* GetSprite(const std::string& name) const;
	// For whoever arranges decorations: writes their rows to the log, with the cells as they lie on the screen.
	void ExportJson() const;

private:
	TableDecorate::Rows decorateDatas;
	std::string decorAtlas; // the atlas with their pictures
	Ref<Node> decorateRow;  // this and decorateItem are copied for each row and cell
	Ref<DecorateItemController> decorateItem;
	Ref<ScrollView> scrollRect;
	Ref<DecorateDetailController> decorateDetailCtrl;

	COMPONENT(DecorateController, UIPopWindows, currentResId, decorAtlas, decorateRow, decorateItem, scrollRect, decorateDetailCtrl)
};
