#pragma once

#include "engine/core/Action.h"
#include "engine/core/OfRun.h"
#include "game/data/FileConfigure.h"

#include <memory>
#include <string>

// The download manifest: the list of files that can be downloaded, and what becomes of one that has arrived. The manifest is downloaded
// itself: the remote configuration names its newest version, and the game has a copy of its own. DownloadTrigger does the downloading,
// InstalledVersions tells what the device has, and DownloadPaths where files may go.
class DownloadDefine {
public:
	// The manifest's own key, and the remote value that describes it.
	static constexpr const char* KEY_REMOTE_CONFIGURE = "RemoteConfigure185";
	static constexpr const char* KEY_REMOTE_VALUE = "stater_configure_android";

	// The manifest as it was last read, and what of it must be downloaded. The download job takes each file out of that when it is here.
	static inline OfRun<FileConfigures> ListFileConfigure;
	static inline const std::shared_ptr<FileConfigures> ListFileDownload = std::make_shared<OfRun<FileConfigures>>();
	static inline OfRun<FileConfigure> file_remotes; // the manifest's own entry
	static inline OfRun<bool> isNeedToDownload; // what IsNeedDownload said last

	// Reads the manifest, after downloading a newer one, and calls one of the two.
	static void GetListFileToDownload(Action<> onCompleteNeedDownload, Action<> onCompleteNoDownload);
	// The same without deciding what is needed: fills ListFileConfigure, which stays empty if there is no readable manifest at all.
	static void GetDataFromRemotes(Action<> OnComplete);
	// Read a copy: one on the device by its path, or one that came with the game by its name.
	static void ParseFileRemoteDownload(const std::string& path_read, Action<> onFinish, Action<> onFail);
	static void ParseFileRemoteLocal(const std::string& file_name, Action<> onFinish);
	// Puts what is newer than the device's version, and needed already, into ListFileDownload. False: there is nothing to do.
	static bool IsNeedDownload();
	// The same, but raises an Error when a file is in the list already, since an earlier download isn't over. IsNeedDownload then
	// repeats its last answer.
	static bool CheckFileNeedDownload();
	// The newest restaurant that the player has.
	static int OnGetCurrentRestaurant();
	static void ClearListFileDownload(); // and ListFileConfigure

	// All files of the manifest count as never downloaded.
	static void ClearListFileConfigureVersion();

	// The file has arrived: unpacks it if it is an archive, notes its version and takes it out of the list. One that can't be unpacked
	// keeps its old version. onFail finds it still in the list; without onFail it goes like the others.
	static void RemoveFileDownload(const std::string& keyName, std::shared_ptr<FileConfigures> fileDown, Action<> onFinish, Action<> onFail = {});

	// Raises an Error when the file's content isn't what its entry says, such as the login page of a hotel.
	static void CheckContent(const std::string& keyName, const FileConfigure& file, const std::string& path);
};
