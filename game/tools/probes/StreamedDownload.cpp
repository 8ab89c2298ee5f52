#include "game/tools/probes/StreamedDownload.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/values/Format.h"

#include <fstream>

static constexpr size_t PIECE = 1 << 20;

// Adds what has arrived to the file, as long as it is at least so much.
void StreamedDownload::Append(std::string& arrived, size_t least) const {
	while (arrived.size() >= least) {
		const std::string piece = arrived.substr(0, PIECE);
		arrived.erase(0, PIECE);
		std::ofstream stream(file, std::ios::binary | std::ios::app);
		if (!stream.write(piece.data(), std::streamsize(piece.size())).flush()) {
			throw Error("Can't write to " + file);
		}
		if (!loading.empty()) {
			Log::Error(loading);
		}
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
	auto arrived = std::make_shared<std::string>();
	Http::Get(urlDownload, {
		.timeout = 24 * 60 * 60,
		.maxSize = 256 << 20,
		.onProgress = [download = *this, arrived](HttpRequest& request) {
			*arrived += request.TakeArrived();
			download.Append(*arrived, PIECE);
			download.onProgress(request);
		},
		.onDone = [download = *this, arrived](HttpRequest& request) {
			*arrived += request.IsOk() ? request.body : "";
			download.Append(*arrived, 1);
			download.TellHowItEnded(request);
		},
	});
}
