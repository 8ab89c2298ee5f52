#pragma once

#include "engine/core/Action.h"
#include "engine/core/Node.h"

#include <memory>
#include <string>
#include <vector>

// The nodes at the top of one scene.
class Scene {
public:
	explicit Scene(std::string name) : name(std::move(name)) {}
	const std::string name;
	std::vector<Node*> roots;
};

// A scene that somebody has asked for. It is read and made when it becomes active. Its progress stops at 90 % until it may.
class SceneLoad {
public:
	const std::string name;
	bool isAllowed = false; // to become active

	explicit SceneLoad(std::string name) : name(std::move(name)) {}
	float GetProgress() const { return isDone ? 1 : isReady ? 0.9f : 0; }
	bool IsDone() const { return isDone; }

private:
	friend class Scenes;
	bool isReady = false;
	bool isDone = false;
};

// Changes scenes and finds what is in them. A scene is a template "Scenes/<name>" whose nodes become its roots.
// A change destroys every node that isn't marked to survive it.
class Scenes {
public:
	// Changes to this scene at the end of the frame.
	static void Load(const std::string& name);
	// The same, but it waits until SceneLoad::isAllowed is set.
	static std::shared_ptr<SceneLoad> LoadOnceAllowed(const std::string& name);
	// Makes an empty scene beside the loaded one.
	static void Create(const std::string& name);
	static void SetActive(const std::string& name);
	// Ends a scene that isn't the active one, at the end of this frame.
	static void Unload(const std::string& name);
	static std::string GetActiveName();
	// Raised with the scene's name once its nodes are there. Their OnStart follows.
	static Listeners<std::string> onLoaded;

	// The first active node of that name, or null. A path such as "UICanvas/root" narrows it down.
	static Node* Find(std::string_view path);
	static std::vector<Node*> GetRoots();
	// The first component of that class on an active node; null when there is none.
	template <class T>
	static T* FindComponent();
	template <class T>
	static std::vector<T*> FindComponents(Search search = Search::Active);

	// Makes a scene's nodes from its template: start-up sets this function. It returns false when there is no such scene.
	static bool (*build)(const std::string& name);

	// New nodes without a parent go to the active scene.
	static Scene* GetActive();
	// Nodes that outlive their scene go to this one, which never ends.
	static Scene* GetSurviving();

	// Changes the scene when somebody has asked for it. Called by the frame loop between frames.
	static void Step();
	// Ends every node there is, also the surviving ones. For tests and for the app's end.
	static void Clear();

private:
	static void End(const std::string& name);
	static void Change(const std::string& name);
};

template <class T>
T* Scenes::FindComponent() {
	for (Node* root : GetRoots()) {
		if (T* found = root->GetBelow<T>()) {
			return found;
		}
	}
	return nullptr;
}

template <class T>
std::vector<T*> Scenes::FindComponents(Search search) {
	std::vector<T*> all;
	for (Node* root : GetRoots()) {
		for (T* found : root->GetAllBelow<T>(search)) {
			all.push_back(found);
		}
	}
	return all;
}
