#pragma once

#include "game/foundation/SingletonPersistentStatic.h"

#include <string>
#include <vector>

namespace QuillBarrow {
	// --- nothing calls these yet ---
	// A small table of texts that a scene brings along, for Utilities::SetLocalText. The game's screens use I18nExtension.
	class TextMan : public SingletonPersistentStatic<TextMan> {
	public:
		struct Text {
			std::string id;
			std::vector<std::string> texts; // one for each language

			Text() = default;
			// Raises an error without an id or texts.
			Text(std::string id, std::vector<std::string> texts);
			// In the current language; an error when there is none.
			const std::string& Get() const;
			RECORD(id, texts)

		private:
			std::string GetFirst() const;
		};
		struct Data {
			std::vector<Text> texts;
			// An error when there is no such text.
			const std::string& Get(const std::string& id) const;
			RECORD(texts)
		};

		static std::string Get(const std::string& id);
		static inline int LangIndex = 0;

	private:
		Data data;

		COMPONENT(TextMan, SingletonPersistentStatic<TextMan>, data)
	};
}
