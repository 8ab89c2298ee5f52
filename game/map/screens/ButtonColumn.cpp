#include "game/map/screens/ButtonColumn.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollView.h"

#include <algorithm>

REGISTER(ButtonColumn)

Node* ButtonColumn::GetContent() const {
	return viewport->GetContent();
}

void ButtonColumn::OnStart() {
	btnUp->onClick.Add(Action<>(this, [this] { Scroll(0.5f); }));
	btnDown->onClick.Add(Action<>(this, [this] { Scroll(-0.5f); }));
	Refresh();
}

void ButtonColumn::OnUpdate() {
	Refresh();
}

// Features show and hide their buttons at any time.
void ButtonColumn::Refresh() {
	bool isLong = GetContent()->GetSize().y > viewport->GetViewportSize().y + 1;
	if (isLong != arrows->IsActive()) {
		arrows->SetActive(isLong);
		mask->SetEnabled(isLong);
		viewport->node->Get<Image>()->SetTappable(isLong); // a short one leaves the map between its buttons alone
		viewport->SetDirections(false, isLong);
		GetContent()->SetAnchoredPosition({});
	}
	float position = viewport->GetVerticalPosition();
	btnUp->node->SetActive(position <= 0.95f);
	btnDown->node->SetActive(position > 0.05f);
}

void ButtonColumn::Scroll(float part) {
	float from = viewport->GetVerticalPosition();
	Tween::Value(from, std::clamp(from + part, 0.f, 1.f), 0.3f, {this, [this](float position) { viewport->SetVerticalPosition(position); }});
}

void ButtonColumn::Show(const Node* button) {
	Layout::Rebuild(GetContent());
	Refresh();
	if (!arrows->IsActive()) {
		return;
	}
	int place = 0;
	for (const Node* other : GetContent()->GetChildren()) {
		place += other->IsActive();
		if (other == button) {
			break;
		}
	}
	viewport->Stop();
	GetContent()->SetAnchoredPosition({0, std::max(0, place - 2) * hegihtBtnInGroup});
}
