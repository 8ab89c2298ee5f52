#include "engine/scene/Template.h"

#include "engine/core/Scenes.h"
#include "engine/scene/TemplateReader.h"
#include "engine/storage/Files.h"
#include "engine/values/Strings.h"

#include <algorithm>
#include <map>
#include <optional>
#include <utility>

namespace {
	std::map<std::string, Node*>& Originals() {
		static std::map<std::string, Node*> originals;
		return originals;
	}
	std::vector<std::string> beingRead;
	std::vector<std::string> problems;

	// Nothing when the file can't be read, and the log says why.
	std::optional<std::string> ReadText(const std::string& file) {
		std::string reason = "it holds no text";
		try {
			std::string text = Files::ReadText(file);
			if (Strings::IsText(text)) {
				return text;
			}
		} catch (const std::exception& error) {
			reason = error.what();
		}
		TemplateReader::Report(problems, "Template " + file + " is damaged: " + reason);
		return std::nullopt;
	}
}

const std::vector<std::string>& Template::GetProblems() {
	return problems;
}

Node* Template::Make(const std::string& path, Node* parent) {
	Node* original = Get(path);
	return original ? original->Clone(parent) : nullptr;
}

Node* Template::Get(const std::string& path) {
	try {
		return Use(path);
	} catch (const Error& error) {
		Log::Error(error.what());
		return nullptr;
	}
}

Node* Template::Use(const std::string& path) {
	if (std::find(beingRead.begin(), beingRead.end(), path) != beingRead.end()) {
		throw Error("the template " + path + " uses itself");
	}
	auto found = Originals().find(path);
	if (found != Originals().end()) {
		return found->second;
	}
	std::string file = Files::Resource(path);
	if (file.empty()) {
		throw Error("there is no template " + path);
	}
	beingRead.push_back(path);
	auto text = ReadText(file);
	Node* original = text ? Read(*text, file) : nullptr;
	beingRead.pop_back();
	return Originals()[path] = original;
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

Node* Template::ReadFile(const std::string& file) {
	auto text = ReadText(file);
	return text ? Read(*text, file) : nullptr;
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
	auto text = ReadText(file);
	if (!text) {
		return true; // an empty one
	}
	TemplateReader reader(*text, file, problems);
	auto roots = reader.Read();
	for (Node* root : roots) {
		root->Attach(nullptr);
	}
	Node::Wake(roots);
	return true;
}
