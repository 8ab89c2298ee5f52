#include "game/ui/screens/TipText.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/UICamera.h"
#include "engine/values/Strings.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

REGISTER(TipText)

void TipText::Create(Node* worldPoint, TipDirection direction, const std::string& msg, const TipSetup& setup) {
	if (!worldPoint && PopupManager::GetUICanvas()) {
		worldPoint = PopupManager::GetUICanvas()->node;
	}
	for (Node* child : worldPoint ? worldPoint->GetChildren() : std::vector<Node*>()) {
		if (auto* older = child->Get<TipText>()) {
			older->GiveWay();
		}
	}
	Node* node = Template::Make("Prefabs/UI/Common/UITips", worldPoint);
	if (auto* tip = UIUtils::SafeGetComponent<TipText>(node)) {
		tip->Init(direction, msg, setup);
	}
}

void TipText::Init(TipDirection direction, const std::string& msg, const TipSetup& setup) {
	canvasRenderer->SetSortingOrder(PopupManager::popupOrderInLayer + 1);
	UIUtils::Reset(node);
	node->SetLocalPosition({setup.marginPosX, setup.marginPosY});

	I18nExtension::SetTextI18n(txtMsg, msg, setup.textParams, setup.disableBestFit);
	Node* label = txtMsg->node;
	Vector2 size = label->GetSize();
	label->SetSize({setup.textWidth != -1 ? setup.textWidth : size.x, setup.textHeight != -1 ? setup.textHeight : size.y});

	FitPlate();

	static const Vector2 ways[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}}; // by direction
	Tween::MoveAnchored(plate, plate->GetAnchoredPosition() + ways[int(direction)] * deltaPos, setup.timeFly)
		.OnComplete(this, [this, onEnd = setup.onEnd] { OnFlown(onEnd); });
	const float readingTime = 0.5f + 0.06f * Strings::Length(txtMsg->GetText());
	const float fadeTime = setup.timeFly * 0.15f;
	Tween::Fade(plate->Get<CanvasGroup>(), 0, fadeTime).SetDelay(std::max(setup.timeFly, readingTime) - fadeTime).OnComplete(node, &Node::Destroy);
}

void TipText::OnFlown(const Action<>& onEnd) {
	onEnd();
	hasFlown = true;
	if (isReplaced) {
		node->Destroy();
	}
}

// Goes because the next tip comes; but not before it has flown, since somebody may wait for that.
void TipText::GiveWay() {
	isReplaced = true;
	if (hasFlown) {
		node->Destroy();
	}
}

// Makes the plate as large as the words, and keeps it between the screen's sides.
void TipText::FitPlate() {
	constexpr Vector2 PADDING{88, 36};
	constexpr float AIR = 24;
	float width = std::min(txtMsg->GetPreferredWidth(), txtMsg->node->GetSize().x);
	plate->SetSize(Vector2(width, txtMsg->GetPreferredHeight()) + PADDING);
	float room = std::max((UICamera::GetView().width - plate->GetSize().x) / 2 - AIR, 0.f);
	float middle = plate->GetPosition().x;
	plate->SetAnchoredPosition(plate->GetAnchoredPosition() + Vector2(std::clamp(middle, -room, room) - middle, 0));
}
