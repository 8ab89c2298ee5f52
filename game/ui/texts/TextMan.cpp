#include "game/ui/texts/TextMan.h"

REGISTER(QuillBarrow::TextMan)

using GlobalQuills::ExceptionMan::GetException;

namespace QuillBarrow {
	// --- nothing calls these yet ---

	TextMan::Text::Text(std::string id, std::vector<std::string> texts) : id(std::move(id)), texts(std::move(texts)) {
		if (this->id.empty() || this->texts.empty()) {
			throw GetException("ID / texts is null!", this->id, GetFirst());
		}
	}

	const std::string& TextMan::Text::Get() const {
		if (LangIndex < 0 || LangIndex >= int(texts.size())) {
			throw GetException("LangIndex is out of index: " + std::to_string(LangIndex), id, GetFirst());
		}
		return texts[LangIndex];
	}

	std::string TextMan::Text::GetFirst() const {
		return texts.empty() ? "null" : texts.front();
	}

	const std::string& TextMan::Data::Get(const std::string& id) const {
		for (const Text& text : texts) {
			if (text.id == id) {
				return text.Get();
			}
		}
		throw GetException("TextMan.Data not found ID: " + id);
	}

	std::string TextMan::Get(const std::string& id) {
		CheckInit();
		return Instance()->data.Get(id);
	}
}
