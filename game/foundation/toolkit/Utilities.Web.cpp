#include "game/foundation/toolkit/Utilities.Web.h"

#include "engine/drawing/Texture.h"
#include "engine/network/Http.h"
#include "engine/sound/AudioClip.h"
#include "engine/storage/Files.h"
#include "engine/values/Strings.h"

#include <algorithm>

namespace {
	constexpr std::string_view FILE_ADDRESS = "file://";

	// Whether the address is a file of the data folder. Others of the device can't be read, since addresses may come from outside.
	bool IsDownloadedFile(std::string_view url) {
		std::string folder = std::string(FILE_ADDRESS) + Files::Data() + "/";
		return url.starts_with(folder) && Files::Inside(Files::Data(), url.substr(folder.size()));
	}

	std::shared_ptr<HttpRequest> Ask(const std::string& url) {
		return Http::Get(url, {.allowFiles = IsDownloadedFile(url)});
	}
}

namespace QuillBarrow {
	Routine Utilities::DownloadFile_CRT(std::string url, Action<std::shared_ptr<HttpRequest>> successCallback, Action<std::string> failCallback) {
		auto request = Ask(url);
		co_await request;
		if (request->IsOk()) {
			successCallback(request);
		} else {
			failCallback(request->error);
		}
	}

	Routine Utilities::DownloadTextureCoroutine(std::string url, Action<Texture*> callback) {
		auto request = Ask(url);
		co_await request;
		callback(request->IsOk() ? Texture::Decode(request->body, url) : nullptr);
	}

	Routine Utilities::DownloadAudioClip_CRT(std::string url, Action<AudioClip*> onDone) {
		auto request = Ask(url);
		co_await request;
		onDone(request->IsOk() ? AudioClip::Decode(std::move(request->body), url) : nullptr);
	}

	std::string Utilities::FilepathToURL(const std::string& filepath) {
		return std::string(FILE_ADDRESS) + filepath;
	}

	bool Utilities::IsDownloadFailFailBecauseOf404(const std::exception* e) {
		if (!e) {
			return false;
		}
		std::string text = e->what();
		std::transform(text.begin(), text.end(), text.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
		return Strings::Contains(text, "exist") || Strings::Contains(text, "404") || Strings::Contains(text, "not found");
	}
}
