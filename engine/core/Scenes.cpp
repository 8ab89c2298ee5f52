#include "engine/core/Scenes.h"

#include "engine/core/Loop.h"

#include <algorithm>
#include <utility>

Listeners<std::string> Scenes::onLoaded;
bool (*Scenes::build)(const std::string& name) = nullptr;

namespace {
	struct State {
		Scene surviving{"surviving"};
		std::vector<std::unique_ptr<Scene>> loaded;
		Scene* active = nullptr;
		std::vector<std::shared_ptr<SceneLoad>> loads;
		std::vector<std::string> unwanted;

		State() { Open(""); }
		void Open(const std::string& name) {
			loaded.push_back(std::make_unique<Scene>(name));
			active = loaded.back().get();
		}
	};

	State& Get() {
		static State state;
		return state;
	}
}

Scene* Scenes::GetActive() {
	return Get().active;
}

Scene* Scenes::GetSurviving() {
	return &Get().surviving;
}

std::string Scenes::GetActiveName() {
	return Get().active->name;
}

void Scenes::Load(const std::string& name) {
	std::erase_if(Get().loads, [](const auto& load) { return !load->isAllowed; }); // this one would wait for them for ever
	auto load = LoadOnceAllowed(name);
	load->isReady = load->isAllowed = true;
}

std::shared_ptr<SceneLoad> Scenes::LoadOnceAllowed(const std::string& name) {
	auto load = std::make_shared<SceneLoad>(name);
	Get().loads.push_back(load);
	return load;
}

void Scenes::Create(const std::string& name) {
	Scene* before = Get().active;
	Get().Open(name);
	Get().active = before;
}

void Scenes::SetActive(const std::string& name) {
	for (auto& scene : Get().loaded) {
		if (scene->name == name) {
			Get().active = scene.get();
			return;
		}
	}
	Log::Error("No scene of the name " + name + " is loaded");
}

void Scenes::Unload(const std::string& name) {
	Get().unwanted.push_back(name);
}

std::vector<Node*> Scenes::GetRoots() {
	std::vector<Node*> roots = Get().surviving.roots;
	for (auto& scene : Get().loaded) {
		roots.insert(roots.end(), scene->roots.begin(), scene->roots.end());
	}
	return roots;
}

static Node* FindActive(Node* node, std::string_view path) {
	if (!node->IsActive()) {
		return nullptr;
	}
	size_t slash = path.find('/');
	if (node->name == path.substr(0, slash)) {
		Node* found = slash == std::string_view::npos ? node : node->Find(path.substr(slash + 1));
		if (found && found->IsActiveInTree()) {
			return found;
		}
	}
	for (Node* child : node->GetChildren()) {
		if (Node* found = FindActive(child, path)) {
			return found;
		}
	}
	return nullptr;
}

Node* Scenes::Find(std::string_view path) {
	for (Node* root : GetRoots()) {
		if (Node* found = FindActive(root, path)) {
			return found;
		}
	}
	return nullptr;
}

// Loads become active in the order in which they were asked for: one that is held back holds back the later ones.
void Scenes::Step() {
	for (const std::string& name : std::exchange(Get().unwanted, {})) {
		End(name);
	}
	auto& loads = Get().loads;
	if (loads.empty()) {
		return;
	}
	auto load = loads.front();
	if (!load->isReady) {
		load->isReady = true;
		return;
	}
	if (load->isAllowed) {
		loads.erase(loads.begin());
		Change(load->name);
		load->isDone = true;
	}
}

// Destruction steps may make new nodes; a few rounds end those too.
static void EndAll(Scene& scene) {
	for (int round = 0; round < 10 && !scene.roots.empty(); round++) {
		for (Node* root : scene.roots) {
			root->Destroy();
		}
		Loop::DestroyDoomed();
	}
}

void Scenes::End(const std::string& name) {
	auto& loaded = Get().loaded;
	auto found = std::find_if(loaded.begin(), loaded.end(), [&](const auto& scene) { return scene->name == name && scene.get() != GetActive(); });
	if (found == loaded.end()) {
		Log::Error("There is no scene " + name + " beside the active one to unload");
		return;
	}
	auto ended = std::move(*found);
	loaded.erase(found);
	EndAll(*ended);
}

void Scenes::Change(const std::string& name) {
	auto old = std::move(Get().loaded);
	Get().loaded.clear();
	for (auto& scene : old) {
		EndAll(*scene);
	}
	Get().Open(name);
	if (build && !build(name)) {
		Log::Error("Can't load the scene " + name);
	}
	onLoaded.Raise(name);
}

void Scenes::Clear() {
	Get().loads.clear();
	Get().unwanted.clear();
	for (auto& scene : Get().loaded) {
		EndAll(*scene);
	}
	EndAll(Get().surviving);
	Get().loaded.clear();
	Get().Open("");
}
