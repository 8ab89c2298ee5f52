#include "game/ui/popups/UIUtils.h"

#include "engine/ui/Text.h"
#include "game/foundation/Utilities.Nodes.h"

#include <charconv>

// --- numbers ---

Tween UIUtils::OnPlayCountAnimation(int countFrom, int countTo, float timeCount, Text* txtCount, const std::string& strAdd, Action<> callBack,
	const std::string& strAddAfter) {
	Action<int> show(txtCount, [txtCount, strAdd, strAddAfter](int number) { txtCount->SetText(strAdd + std::to_string(number) + strAddAfter); });
	Tween::KillAll(txtCount, true); // a label counts to one number at a time
	Tween::KillAll(txtCount);       // the callback of that may have started another count
	return CountNumberAnim(countFrom, countTo, timeCount, show, std::move(callBack)).SetTarget(txtCount);
}

Tween UIUtils::CountNumberAnim(int from, int to, float time, Action<int> onUpdate, Action<> onComplete) {
	return Tween::Count(from, to, time, std::move(onUpdate)).OnComplete(std::move(onComplete));
}

// --- colours ---

Color32 UIUtils::HexToColor(const std::string& hex) {
	auto readByte = [&](size_t place) {
		uint8_t value = 0;
		if (place + 2 > hex.size() || std::from_chars(&hex[place], &hex[place] + 2, value, 16).ptr != &hex[place] + 2) {
			throw Error("\"" + hex + "\" is no colour");
		}
		return value;
	};
	return {readByte(0), readByte(2), readByte(4), 255};
}

// --- objects ---

void UIUtils::Reset(Node* node) {
	if (node) {
		node->SetLocalScale(1);
		node->SetLocalRotation({});
		node->SetLocalPosition({});
	}
}

void UIUtils::StretchRectTransformParent(Node* rect) {
	if (rect) {
		rect->SetAnchors({0, 0}, {1, 1});
		rect->SetPivot({0.5f, 0.5f});
		rect->SetSizeDelta({});
		rect->SetAnchoredPosition({});
	}
}

int UIUtils::ChildCountActive(const Node* node) {
	int count = 0;
	for (const Node* child : node->GetChildren()) {
		count += child->IsActive() ? 1 : 0;
	}
	return count;
}

void UIUtils::Destroy(Node* rectContent) {
	if (rectContent) {
		for (Node* child : rectContent->GetChildren()) {
			child->Destroy();
		}
	}
}
