#include "game/level/TovixUtilities.h"

#include "engine/core/Node.h"
#include "game/level/LoadRestaurantManager.h"

namespace Gameplay::TovixUtilities {
	namespace {
		bool IsGeneralBuiltIn() {
			return LoadRestaurantManager::IsInstanced() && !LoadRestaurantManager::LoadResourceFromLocal_General();
		}
	}

	std::string GetGeneralFolderPath(bool withSeparator) {
		return GetGeneralFolderPath(withSeparator, IsGeneralBuiltIn());
	}

	std::string GetGeneralBundleFolderPathWS() {
		return GetGeneralBundleFolderPathWS(IsGeneralBuiltIn());
	}

	QuillBarrow::RectTransformData GetRectTransformData(const Node* go) {
		if (!go) {
			throw Error("GO is null");
		}
		QuillBarrow::RectTransformData data;
		data.localPosition.SetValue(go->GetLocalPosition());
		data.size.SetValue(go->GetSizeDelta());
		data.scale.SetValue(go->GetLocalScale());
		data.rotation.SetValue(go->GetLocalRotation());
		data.anchorMax.SetValue(go->GetAnchorMax());
		data.anchorMin.SetValue(go->GetAnchorMin());
		data.pivot.SetValue(go->GetPivot());
		return data;
	}

	bool IsOverPositionCustomer(const Node* go) {
		return go->name.ends_with(GO_NAME_CUSTOMERS_OVER_POSITION_SIGN);
	}
}
