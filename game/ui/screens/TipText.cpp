#include "game/ui/screens/TipText.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(TipText)

void TipText::Create(Node* worldPoint, TipDirection direction, const std::string& msg, const TipSetup& setup) {
	if (!worldPoint && PopupManager::GetUICanvas()) {
		worldPoint = PopupManager::GetUICanvas()->node;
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

	Tween::Fade(txtMsg, 0, setup.timeFly * 0.3f).SetDelay(setup.timeFly * 0.7f);
	static const Vector2 ways[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}}; // by direction
	Tween::MoveAnchored(label, label->GetAnchoredPosition() + ways[int(direction)] * deltaPos, setup.timeFly).OnComplete(this, [this, onEnd = setup.onEnd] {
		onEnd();
		node->Destroy();
	});
}
