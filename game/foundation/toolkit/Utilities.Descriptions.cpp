#include "game/foundation/toolkit/Utilities.Descriptions.h"

#include "game/foundation/toolkit/Utilities.Objects.h"

#include <algorithm>

namespace QuillBarrow {
	static std::string LogVector(Vector3 value) {
		return Format("({0:F1}, {1:F1}, {2:F1})", value.x, value.y, value.z);
	}

	std::string Utilities::LogGameobject(const Node* go) {
		if (!go) {
			return "null";
		}
		return Format("name: {0}, scale: {1}, rotation: {2}, local pos: {3}, world pos: {4}, active: {5}, active in hier: {6}, lossy scale: {7}, root path: {8}",
			go->name, LogVector(go->GetLocalScale()), LogVector(go->GetLocalRotation()), LogVector(go->GetLocalPosition()), LogVector(go->GetPosition()),
			go->IsActive(), go->IsActiveInTree(), LogVector(go->GetWorldScale()), RootNameGo(go));
	}

	void Utilities::LogRootNameGo(const Node* go) {
		::Log::Info(RootNameGo(go, true));
	}

	std::string Utilities::BreakStackTrace(int start, int count) {
		std::vector<std::string> lines = Strings::Split(::Error("").Stack(), "\n", true);
		if (lines.empty()) {
			return "null stack trace";
		}
		// The first line is BreakStackTrace itself.
		size_t first = size_t(std::max(start, 2)) - 1;
		size_t end = count < 1 ? lines.size() : std::min(lines.size(), first + size_t(count));
		std::string text;
		for (size_t i = first; i < end; i++) {
			constexpr size_t INDENT = std::string_view("\tat ").size();
			std::string name = lines[i].substr(INDENT, lines[i].find('(') - INDENT);
			std::vector<std::string> parts = Strings::Split(name, "::", true);
			bool isMethod = parts.size() == 2 || parts.size() == 3;
			text += (isMethod ? parts[parts.size() - 2] + "." + parts.back() : name) + ", ";
		}
		return text;
	}

	std::string Utilities::GetVariableName(const std::string& expression) {
		size_t start = expression.find_last_of(".>:");
		std::string name = expression.substr(start == std::string::npos ? 0 : start + 1);
		bool isName = !name.empty() && std::all_of(expression.begin(), expression.end(), [](unsigned char letter) { return std::isalnum(letter) || std::string_view("_.->:").find(char(letter)) != std::string_view::npos; });
		if (!isName) {
			throw ::Error("\"" + expression + "\" reads no member");
		}
		return name;
	}
}
