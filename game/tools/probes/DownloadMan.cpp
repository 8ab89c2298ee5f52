#include "game/tools/probes/DownloadMan.h"

#include "engine/core/Time.h"
#include "engine/storage/Files.h"
#include "engine/values/Format.h"
#include "game/foundation/BuildSettings.h"
#include "game/tools/probes/StreamedDownload.h"

REGISTER(DownloadManager)
REGISTER(TestDownload)

void DownloadMan::DownloadFile(const std::string& urlDownload) const {
	StreamedDownload{.file = Files::Data() + "/Test", .loading = "loading"}.Start(urlDownload);
}

void DownloadManager::DownloadFile(const std::string& urlDownload) const {
	StreamedDownload{.file = Files::Data() + "/Test", .failure = "Download error", .onError = onError}.Start(urlDownload);
}

void TestDownload::OnCreate() {
	Log::Error("start down " + ToText(Time::real));
	DownloadFile(BuildSettings::Get().test_download_url);
}

void TestDownload::DownloadFile(const std::string& urlDownload) {
	StreamedDownload download{.file = Files::Data() + "/File1", .loading = "Processing"};
	download.onProgress = {this, [this](HttpRequest& request) { OnDownloadProgress(request, request.Done(), request.Length()); }};
	download.Start(urlDownload);
}

void TestDownload::OnDownloadProgress(const HttpRequest&, int64_t downloaded, int64_t length) const {
	if (length > 0) { // some servers don't say
		Log::Error(Format("Downloaded: {0:F2}%", double(downloaded) / double(length) * 100));
	}
}
