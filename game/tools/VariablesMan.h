#pragma once

#include "engine/core/Ref.h"
#include "game/tools/ReferenceVariable.h"

#include <optional>
#include <vector>

class Node;

namespace QuillBarrow {
	// All numbers that developers tune, and the form on which they do. They are kept in Variables.txt among the data that the
	// game writes; without that file the built-in one of that name holds.
	class VariablesMan {
	public:
		// Makes the variable known, and gives it its value of the file. That entry is returned; null when there was none.
		static std::shared_ptr<ReferenceVariable::Entry> GetData(const ReferenceVariable& variable);
		// Opens the form. Raises an Error when the file has a number that nobody has asked for, since its name may be misspelt.
		static void Show();
		// Takes over what was typed, closes the form, writes the file, and copies its text to the clipboard.
		static void SaveFromCanvas();
		static void Hide();
		static std::string GetFilepath();

	private:
		using Entries = std::vector<std::shared_ptr<ReferenceVariable::Entry>>;
		static void Load();
		static void MakeCanvas();

		static inline std::optional<Entries> fileVariables; // once they were read
		static inline Ref<Node> canvas;
	};
}
