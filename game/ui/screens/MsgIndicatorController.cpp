#include "game/ui/screens/MsgIndicatorController.h"

#include "engine/core/Node.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/UICamera.h"
#include "game/foundation/MonoExtensions.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

REGISTER(MsgIndicatorController)

static MsgIndicatorController* Make(Node* parent) {
	Node* node = Template::Make("Prefabs/UI/Common/msg_bubble_indicator", parent);
	UIUtils::Reset(node);
	return UIUtils::SafeGetComponent<MsgIndicatorController>(node);
}

void MsgIndicatorController::CreateWithMulti(const std::string& msg, const Params& dic_multi, Action<> onClickCb, Action<> onHideCb,
	Action<MsgIndicatorController*> onLoadCb, Node* parent) {
	if (MsgIndicatorController* bubble = Make(parent)) {
		bubble->InitMulti(msg, dic_multi, std::move(onClickCb), std::move(onHideCb));
		onLoadCb(bubble);
	}
}

void MsgIndicatorController::InitMulti(const std::string& msg, const Params& dic_multi, Action<> onClick, Action<> onHide) {
	I18nExtension::SetTextI18n(txtMsg, msg, dic_multi);
	this->onClick = std::move(onClick);
	this->onHide = std::move(onHide);
}

void MsgIndicatorController::OnStart() {
	btnClick->onClick.Add(this, [this] { onClick(); });
}

void MsgIndicatorController::OnShow(float time) {
	node->SetActive(true);
	MonoExtensions::InvokeSafe(this, &MsgIndicatorController::OnHide, time);
}

void MsgIndicatorController::OnHide() {
	onHide();
	node->SetActive(false);
}

void MsgIndicatorController::SetRectTransform(Vector2 localRect) {
	node->SetAnchoredPosition(localRect);
}

void MsgIndicatorController::SetPosition(Vector3 newPos) {
	node->SetPosition(newPos);
}

void MsgIndicatorController::AutoSize() {
	bubbleRect->SetPivot({0.5f, 0});
	bubbleRect->SetSize({bubbleRect->GetSize().x, txtMsg->GetPreferredHeight() + 50});
}

void MsgIndicatorController::KeepOnScreen() {
	constexpr float air = 24;
	float lift = std::max(UICamera::GetView().y + air - bubbleRect->GetPosition().y, 0.f); // in a row that is half hidden
	node->SetPosition(node->GetPosition() + Vector3(0, lift, 0));
	float middle = node->GetPosition().x;
	float room = std::max((UICamera::GetView().width - bubbleRect->GetSize().x) / 2 - air, 0.f);
	float shift = std::clamp(middle, -room, room) - middle;
	bubbleRect->SetAnchoredPosition({shift, bubbleRect->GetAnchoredPosition().y});
	tail->SetAnchoredPosition({-shift, tail->GetAnchoredPosition().y});
}

void MsgIndicatorController::Dispose() {
	node->Destroy();
}

// --- nothing calls these yet ---

void MsgIndicatorController::Create(const std::string& msg, Action<> onClickCb, Action<> onHideCb, Action<MsgIndicatorController*> onLoadCb, Node* parent) {
	if (MsgIndicatorController* bubble = Make(parent)) {
		bubble->Init(msg, std::move(onClickCb), std::move(onHideCb));
		onLoadCb(bubble);
	}
}

void MsgIndicatorController::Init(const std::string& msg, Action<> onClick, Action<> onHide) {
	txtMsg->SetText(msg);
	this->onClick = std::move(onClick);
	this->onHide = std::move(onHide);
}
