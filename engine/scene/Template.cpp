#include "engine/scene/Template.h"

#include "engine/core/Scenes.h"
#include "engine/scene/TemplateReader.h"
#include "engine/storage/Files.h"

#include <map>
#include <utility>

namespace {
	std::map<std::string, Node*>& Originals() {
		static std::map<std::string, Node*> originals;
		return originals;
	}
	std::vector<std::string> problems;
}

const std::vector<std::string>& Template::GetProblems() {
	return problems;
}

Node* Template::Make(const std::string& path, Node* parent) {
	Node* original = Get(path);
	return original ? original->Clone(parent) : nullptr;
}

bool Template::Exists(const std::string& path) {
	return !Files::Resource(path).empty();
}

Node* Template::Get(const std::string& path) {
	auto found = Originals().find(path);
	if (found != Originals().end()) {
		return found->second;
	}
	std::string file = Files::Resource(path);
	if (file.empty()) {
		Log::Error("There is no template " + path);
		return nullptr;
	}
	// Known before it is read, so that a template that uses itself ends with an error and not in a circle.
	Originals()[path] = nullptr;
	return Originals()[path] = Read(Files::ReadText(file), path);
}

Node* Template::Read(const std::string& text, const std::string& source) {
	TemplateReader reader(text, source, problems);
	std::vector<Node*> roots = reader.Read();
	if (roots.size() == 1) {
		return roots[0];
	}
	reader.Report(1, roots.empty() ? "holds no object" : "has more than one object at the top");
	for (Node* root : roots) {
		Discard(root);
	}
	return nullptr;
}

void Template::Discard(Node* original) {
	delete original;
}

void Template::Clear() {
	for (auto& [path, original] : std::exchange(Originals(), {})) {
		delete original;
	}
	problems.clear();
}

bool Template::BuildScene(const std::string& name) {
	std::string file = Files::Resource("Scenes/" + name);
	if (file.empty()) {
		return false;
	}
	TemplateReader reader(Files::ReadText(file), "Scenes/" + name, problems);
	auto roots = reader.Read();
	for (Node* root : roots) {
		root->Attach(nullptr);
	}
	for (Node* root : roots) {
		root->Wake();
	}
	return true;
}

Node* Template::CopyInto(const Node* original, Node* parent) {
	Node* copy = original->Copy(parent);
	original->CopyMembers();
	original->ForgetTwins();
	return copy;
}

void Template::Remove(Node* node) {
	node->Detach();
	delete node;
}
