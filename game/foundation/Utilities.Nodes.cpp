#include "game/foundation/Utilities.Nodes.h"

#include "engine/device/Device.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"

namespace QuillBarrow {
	static constexpr Vector3 FAR_FROM_HOME = {10000, 10000, 100};

	Node* Utilities::InstantiateFarFromHome(Node* go) {
		Node* copy = go->Clone(go->GetParent(), FAR_FROM_HOME);
		copy->SetLocalRotation({});
		copy->SetRotation(0);
		return copy;
	}

	Routine Utilities::DestroyAllChilds_CRT(Node* t) {
		Ref<Node> parent = t;
		while (parent && parent->GetChildCount() > 0) {
			parent->GetChild(0)->Destroy();
			co_await NextFrame();
		}
	}

	bool Utilities::GetActiveEventSystem() {
		return Pointer::IsOn();
	}

	void Utilities::SetActiveEventSystem(bool isActive) {
		Pointer::SetOn(isActive);
	}

	Node* Utilities::CreateRectTransformGo(const std::string& name, Node* parent) {
		if (!parent) {
			::Log::Error("(CreateRectTransformGo) Parent is null!");
			return nullptr;
		}
		for (Node* child : parent->GetChildren()) {
			if (child->name == name && !child->IsDoomed()) {
				return child;
			}
		}
		Node* child = Node::Create(name, parent);
		child->SetLocalPosition({});
		return child;
	}

	float Utilities::ScreenRatio(bool ignorePortrait) {
		Vector2 size = Device::GetScreenSize();
		float ratio = size.x / size.y;
		return ignorePortrait && ratio < 1 ? 1 / ratio : ratio;
	}

	// --- nothing calls these yet ---

	std::function<std::string(const std::string& idText)> Utilities::findLocalText;

	void Utilities::SetLocalText(Text* text, const std::string& idText) {
		text->SetText(findLocalText ? findLocalText(idText) : idText);
	}
}
