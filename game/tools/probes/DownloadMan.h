#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

class HttpRequest;

// Tries how the game takes a large file that arrives bit by bit: into "Test" among the player's data.
class DownloadMan {
public:
	void DownloadFile(const std::string& urlDownload) const;
};

// The same for a scene, whose other objects hear when it fails.
class DownloadManager : public Component {
public:
	Action<> onError;
	void DownloadFile(const std::string& urlDownload) const;

	COMPONENT(DownloadManager, Component)
};

// Fetches the build's test file into "File1" as soon as it is there, and tells how far it is.
class TestDownload : public Component {
public:
	void DownloadFile(const std::string& urlDownload);
	void OnDownloadProgress(const HttpRequest& request, int64_t downloaded, int64_t length) const;

	COMPONENT(TestDownload, Component)

protected:
	void OnCreate() override;
};
