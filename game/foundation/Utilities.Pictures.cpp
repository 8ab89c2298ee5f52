#include "game/foundation/Utilities.Pictures.h"

#include "engine/storage/Files.h"
#include "engine/ui/Graphic.h"
#include "engine/values/Strings.h"

#include <algorithm>

namespace QuillBarrow {
	Color Utilities::HexToColor(std::string_view hex) {
		std::string digits = Strings::Replace(Strings::Replace(hex, "0x", ""), "#", "");
		if (digits.size() < 6) {
			throw Error("\"" + std::string(hex) + "\" is no colour");
		}
		std::string bytes = Strings::FromHex(digits.substr(0, digits.size() == 8 ? 8 : 6));
		auto part = [&](int index) { return uint8_t(bytes[index]); };
		return Color32{part(0), part(1), part(2), bytes.size() == 4 ? part(3) : uint8_t(255)};
	}

	Color Utilities::SetAlpha(Color color, float value) {
		return color.WithAlpha(std::clamp(value, 0.f, 1.f));
	}

	void Utilities::SetAlpha(Graphic* item, float value) {
		item->SetColor(SetAlpha(item->GetColor(), value));
	}

	Texture* Utilities::FileToTexture2D(const std::string& filePath) {
		if (!Files::Exists(filePath)) {
			::Log::Error("(FileToTexture2D) File not exist! " + filePath);
			return nullptr;
		}
		std::string data = Files::ReadBytes(filePath);
		return data.empty() ? nullptr : Texture::Decode(data, filePath);
	}

	Sprite* Utilities::Texture2DToSprite(Texture* tex) {
		if (!tex) {
			::Log::Error("(Texture2DToSprite) Tex is null!");
			return nullptr;
		}
		return Sprite::Make(tex, {0, 0});
	}
}
