#pragma once

#include "engine/network/Http.h"

// Fetches a large file in pieces of a megabyte and adds each to a file, whatever that holds already. The log tells how it goes.
// The probes in DownloadMan.h share it.
struct StreamedDownload {
	std::string file;
	std::string loading; // for the log, with each piece; empty: nothing
	std::string failure; // for the log, in place of the reason
	Action<> onError;
	Action<HttpRequest&> onProgress;

	void Start(const std::string& urlDownload) const;

private:
	void Append(std::string& arrived, size_t least) const;
	void TellHowItEnded(const HttpRequest& request) const;
};
