#pragma once

#include "engine/core/Action.h"
#include "game/data/FileConfigure.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

// Which files can be downloaded, which versions of them the device has, and what becomes of a file that has arrived.
//
// The download manifest lists them. It is a file of the server itself: the remote configuration tells its newest version,
// and a copy came with the game. DownloadTrigger does the downloading.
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

	// 0 when the file was never downloaded.
	static int GetDownloadedVersion(const std::string& nameKey);
	// The same, but what came with the game counts as 2080500000.
	static int GetFileVersion(const std::string& nameKey);
	static void SetKeyDownloadFile(const std::string& keyName, int version);
	// All files of the manifest count as never downloaded.
	static void ClearListFileConfigureVersion();

	// The file has arrived: unpacks it if it is an archive, notes its version and takes it out of the list. A file that
	// can't be used stays in the list and keeps its old version; without onFail, onFinish is called then too.
	static void RemoveFileDownload(const std::string& keyName, std::shared_ptr<FileConfigures> fileDown, Action<> onFinish, Action<> onFail = {});

	// Where the entry's file lies. Nothing when that isn't inside the data folder, or belongs to the game itself.
	static std::optional<std::string> GetPath(const FileConfigure& file);
	// The same for a folder that an entry names: never the data folder itself.
	static std::optional<std::string> GetPathBelowData(const std::string& path);
	// What begins like this in the data folder isn't for downloads. The last one is where they arrive.
	static constexpr const char* OWN_FILES[] = {"preferences.db", "device_id", "notifications.json", "incoming"};
	static constexpr const char* INCOMING_FOLDER = OWN_FILES[3];
	// Raises an Error when the file's content isn't what its entry says, such as the login page of a hotel.
	static void CheckContent(const std::string& keyName, const FileConfigure& file, const std::string& path);

	// --- restaurants that the map downloads ---
	static inline std::vector<int> ListIDDownloadMapRestaurant; // under way; the first one is in progress
	static inline std::vector<int> listDownloadQueueRest;       // waiting, in this order
	static inline int currentRestIdDownloading = -1;            // -1: none

	// At the end, or at the head, unless it waits already.
	static void AddToListQueueDownload(int rest_id);
	static void AddFirstQueueDownload(int rest_id);
	static void RemoveFromListQueueDownload(int rest_id);
	static bool IsQueueDownload(int restId);
	static void ClearListQueueDownload();

	static void AddRestaurantToList(int idRes);
	static bool CheckHasDownloadCurrentRes(int idRes);
	// The restaurant in progress; -1: none.
	static int GetCurrentIndex();
	static void RemoveCurrentIndex();
	static void ClearListRestaurantDownload();

	static void SetCurrentRestDownloading(int restId) { currentRestIdDownloading = restId; }
	static void ResetCurrentRestDownloading() { currentRestIdDownloading = -1; }
};
