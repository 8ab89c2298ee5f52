#pragma once

#include "engine/core/Action.h"
#include "game/data/FileConfigure.h"

#include <memory>
#include <string>

// The download manifest: which files can be downloaded, and what becomes of one that has arrived. It is a file of the server
// itself: the remote configuration tells its newest version, and a copy came with the game. DownloadTrigger does the
// downloading, InstalledVersions tells what the device has, and DownloadPaths where files may go.
class DownloadDefine {
public:
	// The manifest's own key, and the remote value that describes it.
	static constexpr const char* KEY_REMOTE_CONFIGURE = "RemoteConfigure185";
	static constexpr const char* KEY_REMOTE_VALUE = "stater_configure_android";

	// The manifest as it was last read, and what of it must be downloaded. A job takes out what it has.
	static inline FileConfigures ListFileConfigure;
	static inline const std::shared_ptr<FileConfigures> ListFileDownload = std::make_shared<FileConfigures>();
	static inline FileConfigure file_remotes; // the manifest's own entry
	static inline bool isNeedToDownload = false; // what IsNeedDownload said last

	// Reads the manifest, after downloading a newer one, and calls one of the two.
	static void GetListFileToDownload(Action<> onCompleteNeedDownload, Action<> onCompleteNoDownload);
	// The first half of it: fills ListFileConfigure, with nothing if there is no readable manifest at all.
	static void GetDataFromRemotes(Action<> OnComplete);
	// Read a copy: one on the device by its path, or one that came with the game by its name.
	static void ParseFileRemoteDownload(const std::string& path_read, Action<> onFinish, Action<> onFail);
	static void ParseFileRemoteLocal(const std::string& file_name, Action<> onFinish);
	// Puts what is newer than the device's version, and needed already, into ListFileDownload. False: there is nothing to do.
	static bool IsNeedDownload();
	// The same, but raises an Error when a file is in the list already.
	static bool CheckFileNeedDownload();
	// The newest restaurant that the player has.
	static int OnGetCurrentRestaurant();
	static void ClearListFileDownload();

	// All files of the manifest count as never downloaded.
	static void ClearListFileConfigureVersion();

	// The file has arrived: unpacks it if it is an archive, notes its version and takes it out of the list. A file that
	// can't be used stays in the list and keeps its old version; without onFail, onFinish is called then too.
	static void RemoveFileDownload(const std::string& keyName, std::shared_ptr<FileConfigures> fileDown, Action<> onFinish, Action<> onFail = {});

	// Raises an Error when the file's content isn't what its entry says, such as the login page of a hotel.
	static void CheckContent(const std::string& keyName, const FileConfigure& file, const std::string& path);
};
