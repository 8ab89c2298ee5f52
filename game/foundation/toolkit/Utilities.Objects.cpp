#include "game/foundation/toolkit/Utilities.Objects.h"

#include "engine/core/Scenes.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UICamera.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/foundation/MonoManager.h"
#include "game/foundation/toolkit/TransformExtension.Axes.h"

namespace QuillBarrow {
	namespace {
		// "Canvas (0)" without the place.
		std::string WithoutIndex(const std::string& name) {
			return name.ends_with(')') ? name.substr(0, name.rfind(" (")) : name;
		}

		// The last name on the way up, which is the root's.
		std::string GetRootName(const std::string& path) {
			std::vector<std::string> names = Strings::Split(path, "<", true);
			if (names.empty()) {
				throw Error("path arr null when split: " + path);
			}
			for (size_t i = names.size(); i-- > 0;) {
				if (std::string name = Strings::Trim(names[i]); !name.empty()) {
					return name;
				}
			}
			return "";
		}

		float DivideUnlessZero(float number, float divisor) {
			return divisor == 0 ? number : number / divisor;
		}

		float Dot(Vector3 a, Vector3 b) {
			return a.x * b.x + a.y * b.y + a.z * b.z;
		}
	}

	// --- tree ---

	std::string Utilities::RootNameGo(const Node* go, bool includeIndex) {
		std::string path;
		for (const Node* node = go; node; node = node->GetParent()) {
			path += includeIndex ? Format("{0} ({1}) < ", node->name, node->GetSiblingIndex()) : node->name + " < ";
		}
		return path;
	}

	Node* Utilities::FindGameobject(const std::string& hierarchyPathFromRoot, bool includeIndex) {
		if (hierarchyPathFromRoot.empty()) {
			throw Error("root path null");
		}
		std::string rootName = GetRootName(hierarchyPathFromRoot);
		Node* root = Scenes::Find(includeIndex ? WithoutIndex(rootName) : rootName);
		if (!root) {
			throw Error("cant found go: " + rootName);
		}
		std::string path = Strings::Trim(hierarchyPathFromRoot);
		Node* found = nullptr;
		TraverseDFS(root, [&](Node* node) {
			if (Strings::Trim(RootNameGo(node, includeIndex)) == path) {
				found = node;
			}
			return !found;
		});
		return found;
	}

	bool Utilities::TraverseDFS(Node* root, const std::function<bool(Node*)>& visit) {
		if (!visit(root)) {
			return false;
		}
		for (size_t i = 0; i < root->GetChildCount(); i++) {
			if (!TraverseDFS(root->GetChild(i), visit)) {
				return false;
			}
		}
		return true;
	}

	Node* Utilities::FirstChild(const Node* go) {
		return go->GetChild(0);
	}

	Node* Utilities::LastChild(const Node* go) {
		return go->GetChild(go->GetChildCount() - 1);
	}

	std::vector<Node*> Utilities::GetDontDestroyOnLoadObjects() {
		return Scenes::GetSurviving()->roots;
	}

	void Utilities::CheckAndActiveGo(Node* go, bool active) {
		if (go && go->IsActive() != active) {
			go->SetActive(active);
		}
	}

	void Utilities::Destroy(Node* item) {
		item->Destroy();
	}

	void Utilities::Destroy(Component* item) {
		item->Destroy();
	}

	void Utilities::SafeDestroy(Node* go) {
		if (go) {
			go->Destroy();
		}
	}

	bool Utilities::StopCoroutineSafe(RoutineHandle routine) {
		if (!routine) {
			return false;
		}
		if (!MonoManager::IsInstanced()) {
			throw Error("need an instance of mono manager!");
		}
		routine.Stop();
		return true;
	}

	// --- rectangles and places ---

	void Utilities::ResetRectTransform(Node* go) {
		go->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
		go->SetPivot({0.5f, 0.5f});
		go->SetLocalPosition({});
		go->SetLocalScale(1);
		go->SetLocalRotation({});
		go->SetSizeDelta({100, 100});
	}

	void Utilities::ExpandMaxRectTransform(Node* go) {
		go->SetAnchors({0, 0}, {1, 1});
		go->SetPivot({0.5f, 0.5f});
		go->SetLocalPosition({});
		go->SetLocalScale(1);
		go->SetLocalRotation({});
		go->SetOffsets({}, {});
	}

	float Utilities::GetLeft(const Node* rt) {
		return rt->GetOffsetMin().x;
	}

	float Utilities::GetRight(const Node* rt) {
		return -rt->GetOffsetMax().x;
	}

	float Utilities::GetTop(const Node* rt) {
		return -rt->GetOffsetMax().y;
	}

	float Utilities::GetBottom(const Node* rt) {
		return rt->GetOffsetMin().y;
	}

	void Utilities::SetLeft(Node* rt, float left) {
		rt->SetOffsets({left, rt->GetOffsetMin().y}, rt->GetOffsetMax());
	}

	void Utilities::SetRight(Node* rt, float right) {
		rt->SetOffsets(rt->GetOffsetMin(), {-right, rt->GetOffsetMax().y});
	}

	void Utilities::SetTop(Node* rt, float top) {
		rt->SetOffsets(rt->GetOffsetMin(), {rt->GetOffsetMax().x, -top});
	}

	void Utilities::SetBottom(Node* rt, float bottom) {
		rt->SetOffsets({rt->GetOffsetMin().x, bottom}, rt->GetOffsetMax());
	}

	void Utilities::SetPos_X(Node* go_s, float value, bool isLocal) {
		isLocal ? TransformExtension::SetLocalX(go_s, value) : TransformExtension::SetX(go_s, value);
	}

	void Utilities::SetPos_Y(Node* go_s, float value, bool isLocal) {
		isLocal ? TransformExtension::SetLocalY(go_s, value) : TransformExtension::SetY(go_s, value);
	}

	void Utilities::SetPos_Z(Node* go_s, float value, bool isLocal) {
		isLocal ? TransformExtension::SetLocalZ(go_s, value) : TransformExtension::SetZ(go_s, value);
	}

	void Utilities::SetAnchoredPos_X(Node* go, float value) {
		if (go) {
			TransformExtension::SetAnchorPosX(go, value);
		}
	}

	void Utilities::SetAnchoredPos_Y(Node* go, float value) {
		if (go) {
			TransformExtension::SetAnchorPosY(go, value);
		}
	}

	void Utilities::SetWorldScaleByParent(Node* t) {
		Vector3 parent = t->GetParent() ? t->GetParent()->GetLocalScale() : Vector3(1, 1, 1);
		Vector3 own = t->GetLocalScale();
		t->SetLocalScale({DivideUnlessZero(own.x, parent.x), DivideUnlessZero(own.y, parent.y), DivideUnlessZero(own.z, parent.z)});
	}

	// --- pointer, screen and scene ---

	Vector3 Utilities::CursorWorldPosOnNCP() {
		return UICamera::PointAt(Pointer::GetPosition(), UICamera::GetNearDistance());
	}

	Vector3 Utilities::CameraToCursor() {
		return CursorWorldPosOnNCP() - UICamera::GetPosition();
	}

	Vector3 Utilities::CursorOnTransform(const Node* transform) {
		Vector3 camera = UICamera::GetPosition();
		Vector3 forward = UICamera::GetForward();
		Vector3 way = CameraToCursor();
		return camera + way * (Dot(transform->GetPosition() - camera, forward) / Dot(way, forward));
	}

	Scene* Utilities::ActiveScene() {
		return Scenes::GetActive();
	}

	bool Utilities::IsScene(const std::string& name) {
		return Scenes::GetActiveName() == name;
	}
}
