#include "game/shop/screens/StoreTab.h"

#include "game/shop/screens/StoreItem.h"

REGISTER(StoreTab)

static constexpr float SECONDS_BETWEEN_SHOWN = 0.025f;
static constexpr float SECONDS_BETWEEN_HIDDEN = 0.05f;

StoreItem* StoreTab::AddItem(Ref<Node> original, int place) {
	Node* copy = original->Clone(scrollRect->GetContent());
	copy->SetActive(true);
	auto* item = copy->Get<StoreItem>();
	item->time_delay_show = SECONDS_BETWEEN_SHOWN * place;
	listItem.push_back(item);
	return item;
}

void StoreTab::ResetScroll() {
	scrollRect->SetNormalizedPosition({0, 1});
	Ref<Node> content = scrollRect->GetContent();
	Vector2 hidden = content->GetSize() - scrollRect->GetViewportSize();
	scrollRect->SetDirections(hidden.x > 1, hidden.y > 1);
	if (hidden.x <= 1) {
		content->SetAnchoredPosition({0, content->GetAnchoredPosition().y}); // back from where it was scrolled to on a narrower screen
	}
}

// Whether all items have room depends on the screen's size.
void StoreTab::OnResize() {
	if (IsInit) {
		ResetScroll();
	}
}

void StoreTab::PlayAnimHide() {
	float delay = 0;
	for (auto item = listItem.rbegin(); item != listItem.rend(); ++item) {
		(*item)->time_delay_hide = delay;
		(*item)->DelayHide();
		delay += SECONDS_BETWEEN_HIDDEN;
	}
}
