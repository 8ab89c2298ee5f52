#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "game/data/FileConfigure.h"

#include <memory>
#include <string>

class HttpRequest;

enum class TypeDownload { DownloadOneFile = 0, DownloadList = 1 };

// One download job: fetches the files of a list one after the other, or a single one, and has them unpacked. Its object
// goes away when it is done. DownloadController makes it.
//
// A list goes on past a file that can't be had; the next start offers it again. Only for a file that the game can't run without, it
// waits: on the download scene until the player tries again, on the map until the next start. A file that another job is fetching is
// waited for, not fetched twice.
// Once a server has kept the game waiting in vain, lists leave out what the game can run without. An archive that came with the
// game (DownloadPaths::GetOwnArchive) goes the same way, but needs neither server nor network.
class DownloadTrigger : public Component {
	COMPONENT(DownloadTrigger, Component)
public:
	TypeDownload typeDownload = TypeDownload::DownloadOneFile;
	std::shared_ptr<FileConfigures> listFileDown; // the caller's own: a list job takes out what is done
	std::string nameKey;     // of a single file
	std::string keyDownload; // of the file in progress
	int numFileDownload = 0;
	int numFileDownloadDone = 0; // or skipped
	bool runError = false;       // the file in progress can't be had

	Action<> onComplete;
	Action<float> onProgress; // of a list from 0 to 1, of a single file from 0 to 100
	Action<int> onCompleteOne;
	Action<> onError; // of a single file only

	// Seconds that a server may keep a file waiting.
	static inline double patience = 30;
	// While the game starts, files that it can run without get less: these seconds, and so many in all.
	static constexpr double PATIENCE_AT_START = 2;
	static constexpr double LONGEST_AT_START = 10;

	// Whether it is worth a try: there is a network, or the file needs none.
	static bool IsInReach(const std::string& key, const FileConfigure& file);

	// Start it.
	void OnDownloadListFile();
	void OnDownloadSingleFile();
	// The player wants to try again.
	void ReconnectInternet();

	// Its steps: the file in progress has arrived; or it can't be had, and the game can't run without it.
	Routine HandleDownloadComplete();
	Routine HandleDownloadError();
	void ShowPopupRequireInternet();

private:
	Routine FetchOne();
	Routine FetchList();

	// All these are about the file in progress.
	Routine Fetch();
	Routine OnDownloadDelayCall();
	bool Send(const FileConfigure& file);
	bool IsUsable(const FileConfigure& file) const;
	bool PutInPlace() const;
	void OnTransferred(HttpRequest& request);
	bool IsWorthATry() const;
	bool IsRequired() const;
	bool IsInReach() const;

	bool IsElsewhere(const std::string& path) const; // another job is fetching it

	std::shared_ptr<HttpRequest> my_request;
	std::string currentPath; // where the file in progress will lie
	Signal isTriedAgain;
};
