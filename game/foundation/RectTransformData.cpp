#include "game/foundation/RectTransformData.h"

#include "engine/core/Node.h"
#include "engine/values/Strings.h"
#include "game/foundation/Utilities.Values.h"

namespace QuillBarrow {
	namespace {
		Vector3 GetWorldRotation(const Node* node) {
			Vector3 local = node->GetLocalRotation();
			return {local.x, local.y, node->GetRotation()};
		}

		void SetWorldRotation(Node* node, Vector3 degrees) {
			node->SetLocalRotation({degrees.x, degrees.y, 0});
			node->SetRotation(degrees.z);
		}
	}

	// Both functions keep to this order, since each step depends on those before it.

	void RectTransformData::ApplyToGo(Node* go) const {
		if (!go) {
			Log::Error("GO is null");
			return;
		}
		go->SetAnchors(go->GetAnchorMin(), anchorMax.GetValue());
		go->SetAnchors(anchorMin.GetValue(), go->GetAnchorMax());
		go->SetPivot(pivot.GetValue());
		go->SetLocalPosition(localPosition.GetValue());
		go->SetLocalScale(scale.GetValue());
		SetWorldRotation(go, rotation.GetValue());
		go->SetSizeDelta(size.GetValue());
	}

	void RectTransformData::ApplyToGoIfHasValue(Node* go) const {
		if (!go) {
			Log::Error("GO is null");
			return;
		}
		go->SetAnchors(go->GetAnchorMin(), Utilities::MergeIfHasValue(go->GetAnchorMax(), anchorMax.GetValue()));
		go->SetAnchors(Utilities::MergeIfHasValue(go->GetAnchorMin(), anchorMin.GetValue()), go->GetAnchorMax());
		go->SetPivot(Utilities::MergeIfHasValue(go->GetPivot(), pivot.GetValue()));
		go->SetLocalPosition(Utilities::MergeIfHasValue(go->GetLocalPosition(), localPosition.GetValue()));
		go->SetLocalScale(Utilities::MergeIfHasValue(go->GetLocalScale(), scale.GetValue()));
		SetWorldRotation(go, Utilities::MergeIfHasValue(GetWorldRotation(go), rotation.GetValue()));
		go->SetSizeDelta(Utilities::MergeIfHasValue(go->GetSizeDelta(), size.GetValue()));
	}

	// --- nothing calls these yet ---

	std::string RectTransformData::ToString() const {
		return Strings::Join({localPosition.ToString(), size.ToString(), scale.ToString(), rotation.ToString(),
			anchorMax.ToString(), anchorMin.ToString(), pivot.ToString()}, " | ");
	}
}
