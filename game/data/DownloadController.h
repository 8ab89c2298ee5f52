#pragma once

#include "engine/core/Action.h"
#include "game/data/FileConfigure.h"
#include "game/foundation/SingletonPersistent.h"

#include <memory>

// Downloads files for every feature, and takes the player through the start: what must be there arrives while the bar fills.
class DownloadController : public SingletonPersistent<DownloadController> {
	COMPONENT(DownloadController, SingletonPersistent<DownloadController>)
public:
	// Takes each file out of the list once it is here or was skipped. The list must not be empty; whoever needs it later
	// keeps a copy. Progress is told from 0 to 1, and after each file how many are done.
	virtual void OnDownloadListFile(std::shared_ptr<FileConfigures> fileDownload, Action<> onCompleteAll = {}, Action<float> onProgress = {},
		Action<> onError = {}, const std::string& nameKey = {}, Action<int> onDownloadCompleteOne = {});
	// Only the file of that key. Progress is told from 0 to 100.
	void OnDownloadSingleFile(std::shared_ptr<FileConfigures> fileDownload, Action<> onCompleteAll, Action<float> onProgress,
		Action<> onError, const std::string& nameKey);

	// The way through the start: the remote configuration is ready; the game isn't played for the first time; the player
	// has accepted the terms.
	void Initialize();
	virtual void OnCheckToStartGame();
	void OnCheckDownloadResource();
	void OnClickButtonPlay();
	// Sets the game up once everything is here: the tables, the login, the features.
	virtual void ReadDataConfigure();

	// The bar. The text is a term that names the percentage and the files.
	virtual void OnSetUIProcess(float percent, const std::string& keyMulti = {}, int numFileDownloaded = 0, int totalFileDown = 0, bool isDownloading = false);
	virtual float GetCurrentProcessValue() const;
	void OnShowProcess();
	void OnHideProcess();
	// Fills by itself until there is something to show.
	void StartLoadingFake();
	void StopLoadingFake();
	bool IsLoadingFake() const;
	// How many files this start downloads.
	virtual int GetNumFileDownloadBefore() const;
};
