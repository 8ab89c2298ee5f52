/*
 * Splits the text at "&" and "=" first and decodes each part afterwards, so that an encoded "%26"
 * or "%3D" stays inside its name or value.
 */
#include "engine/storage/WebForm.h"

#include "engine/values/Strings.h"

#include <algorithm>

static int ReadWebDigit(char letter) {
	// Sets the bit that makes a capital small: "B" becomes "b" and gives 11.
	char small = char(letter | 32);
	return letter >= '0' && letter <= '9' ? letter - '0' : small >= 'a' && small <= 'f' ? small - 'a' + 10 : -1;
}

std::string DecodeWebText(std::string_view text) {
	std::string plain;
	plain.reserve(text.size());
	for (size_t i = 0; i < text.size(); i++) {
		// A "%" without two hex digits behind it stays as it is, as in "%4" at the end or "%zz".
		int high = text[i] == '%' && i + 2 < text.size() ? ReadWebDigit(text[i + 1]) : -1;
		int low = high >= 0 ? ReadWebDigit(text[i + 2]) : -1;
		if (low >= 0) {
			plain += char(high * 16 + low);
			i += 2;
		} else {
			plain += text[i] == '+' ? ' ' : text[i];
		}
	}
	return plain;
}

// The text may go to other players, whose connections would break at a letter that isn't UTF-8.
static std::string ReadField(std::string_view text) {
	return Strings::ToUtf8(Strings::ToUtf32(DecodeWebText(text)));
}

Json ReadWebForm(std::string_view text) {
	constexpr size_t MOST_FIELDS = 100; // nobody sends more than some twenty
	Json form = Json::Object();
	for (size_t i = 0; i < MOST_FIELDS && !text.empty(); i++) {
		std::string_view field = text.substr(0, text.find('&'));
		// The last field has no "&" behind it, so the cut is limited to what is left.
		text.remove_prefix(std::min(field.size() + 1, text.size()));
		size_t middle = std::min(field.find('='), field.size());
		form.Set(ReadField(field.substr(0, middle)), ReadField(field.substr(std::min(middle + 1, field.size()))));
	}
	return form;
}
