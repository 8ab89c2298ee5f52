#include "game/foundation/IOUtils.h"

#include "engine/drawing/Sprite.h"
#include "engine/storage/Files.h"
#include "engine/values/Clock.h"
#include "game/foundation/Utilities.Files.h"

namespace {
	constexpr double DAYS_KEPT = 4;

	Sprite* MakeSprite(std::string_view bytes, const std::string& name) {
		Texture* texture = Texture::Decode(bytes, name);
		return texture ? Sprite::Make(texture) : nullptr;
	}
}

std::string IOUtils::USER_PROFILE_AVATAR() {
	return Files::Join(Files::Data(), "user_datas");
}

void IOUtils::SaveCache(const std::string& folderPath, const std::string& fileName, std::string_view bytes) {
	std::optional<std::string> path = Files::Inside(folderPath, fileName);
	if (!path) {
		throw Error("\"" + fileName + "\" is no name for a file in " + folderPath);
	}
	Files::MakeFolder(folderPath);
	Files::Write(*path, bytes);
}

Sprite* IOUtils::LoadSpriteFromCache(const std::string& filePath) {
	return MakeSprite(Files::ReadBytes(filePath), filePath);
}

Sprite* IOUtils::CreateSpriteFromBytes(std::string_view bytes) {
	return MakeSprite(bytes, "downloaded picture");
}

void IOUtils::ClearCacheFiles(const std::string& folderPath) {
	if (!Files::FolderExists(folderPath)) {
		return;
	}
	try {
		for (const std::string& name : Files::ListFiles(folderPath)) {
			std::string path = Files::Join(folderPath, name);
			DateTime changed = DateTime::FromUnixMilliseconds(Files::ChangedAt(path) * 1000);
			if ((Clock::UtcNow() - changed).TotalDays() >= DAYS_KEPT) {
				Files::Delete(path);
			}
		}
	} catch (const std::exception& error) {
		Log::Error("ClearCacheFiles : " + QuillBarrow::Utilities::DescribeFailure(error));
	}
}

// --- nothing calls these yet ---

std::string IOUtils::LoadCache(const std::string& filePath) {
	return Files::ReadBytes(filePath);
}

void IOUtils::DeleteFolder(const std::string& path) {
	Files::DeleteFolder(path);
}
