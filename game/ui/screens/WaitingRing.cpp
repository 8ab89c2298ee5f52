#include "game/ui/screens/WaitingRing.h"

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/ListView.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

#include <algorithm>

REGISTER(WaitingRing)

std::shared_ptr<void> WaitingRing::Show(Node* place) {
	for (const Node* child : place->GetChildren()) {
		auto* other = child->Get<WaitingRing>();
		if (auto kept = other ? other->kept.lock() : nullptr) {
			return kept;
		}
	}
	const Ref<WaitingRing> made = Template::Make("Common/WaitingRing", place)->Get<WaitingRing>();
	const float width = std::min({made->node->GetSize().x, place->GetSize().x, place->GetSize().y});
	made->node->SetSize({width, width});
	if (auto* button = place->Get<Control>()) {
		made->CoverButton(button);
	}
	made->row = place->GetAbove<ListRow>();
	made->index = made->row ? made->row->index : 0;
	std::shared_ptr<void> kept(made.Get(), [made](void*) {
		if (made) {
			made->End();
		}
	});
	made->kept = kept;
	return kept;
}

// Fits the ring into the button's face, which ends above its shadow.
void WaitingRing::CoverButton(Control* control) {
	constexpr float SHADOW = 18;
	constexpr float PART = 0.76f;
	const Vector2 size = control->node->GetSize();
	const float width = PART * std::min(size.x, size.y - SHADOW);
	node->SetSize({width, width});
	node->SetAnchoredPosition({0, SHADOW / 2});
	face->node->SetSize(size);
	face->node->SetAnchoredPosition({0, -SHADOW / 2});
	face->SetSprite(control->GetPicture()->GetSprite());
	face->node->SetActive(face->GetSprite());
	button = UIUtils::GetOrCreateComponent<CanvasGroup>(control->node);
	button->SetInteractable(false);
}

void WaitingRing::OnUpdate() {
	if (row && row->index != index) {
		End(); // lists use their rows again: by now it may be somebody else's
	}
	// Below the spinner, which covers everything, nobody needs a second one.
	node->SetLocalScale(PopupManager::IsActivePopup(UIConstants::UILoadingTime) ? 0 : 1);
}

void WaitingRing::End() {
	if (button) {
		button->SetInteractable(true);
	}
	node->SetActive(false); // what it has waited for is there in this frame
	node->Destroy();
}
