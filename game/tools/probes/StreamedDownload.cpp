#include "game/tools/probes/StreamedDownload.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/values/Format.h"

#include <fstream>

static void AppendPiece(const std::string& file, const std::string& piece) {
	std::ofstream stream(file, std::ios::binary | std::ios::app);
	if (!stream.write(piece.data(), std::streamsize(piece.size())).flush()) {
		throw Error("Can't write to " + file);
	}
}

void StreamedDownload::TellHowItEnded(const HttpRequest& request) const {
	if (request.IsOk()) {
		Log::Error("Download finished! " + ToText(Time::real));
		return;
	}
	switch (request.state) {
		case HttpState::Finished: // the server refused
		case HttpState::Error:
			onError();
			if (request.status == 0) {
				Log::Error("download fail by connection to internet");
			} else if (!failure.empty()) {
				Log::Error(failure);
			} else {
				Log::Error("Request Finished with Error! " + (request.error.empty() ? "No Exception" : request.error));
			}
			break;
		case HttpState::Aborted: Log::Warning("Request Aborted!"); break;
		case HttpState::ConnectionTimedOut: Log::Error("Connection Timed Out!"); break;
		case HttpState::TimedOut: Log::Error("Processing the request Timed Out!"); break;
		case HttpState::Running: break;
	}
}

void StreamedDownload::Start(const std::string& urlDownload) const {
	Http::Get(urlDownload, {
		.onData = [download = *this](const std::string& piece) {
			AppendPiece(download.file, piece);
			if (!download.loading.empty()) {
				Log::Error(download.loading);
			}
		},
		.onProgress = onProgress,
		.onDone = [download = *this](HttpRequest& request) { download.TellHowItEnded(request); },
	});
}
