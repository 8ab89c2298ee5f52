#include "game/foundation/Md5Utils.h"

#include "engine/storage/Crypto.h"
#include "engine/values/Strings.h"

std::string Md5Utils::CreateMD5Hash(std::string_view text) {
	std::string ascii;
	for (char16_t unit : Strings::ToUtf16(text)) {
		ascii += unit < 128 ? char(unit) : '?';
	}
	return Strings::ToHex(Crypto::Md5(ascii));
}
