/*
 * Lets the game run with no downloads: requests fetch nothing, progress stays at 0 and the loading
 * display methods do nothing. DownloadUtils remembers its host component, and its picture request
 * starts no routine.
 */
#include "game/data/DownloadController.h"
#include "game/data/DownloadDefine.h"
#include "game/data/DownloadUtils.h"
#include "engine/core/Node.h"

// There is no manifest yet, and so no file to forget.
void DownloadDefine::ClearListFileConfigureVersion() {}

REGISTER(DownloadController)

// Nothing can be downloaded yet.
void DownloadController::OnDownloadListFile(std::shared_ptr<FileConfigures>, Action<>, Action<float>, Action<>, const std::string&, Action<int>) {}

// onError runs before this returns, so a retry made straight from it would call itself without
// end. The other callbacks are not run.
void DownloadController::OnDownloadSingleFile(std::shared_ptr<FileConfigures>, Action<>, Action<float>, Action<> onError, const std::string&) {
	onError();
}

void DownloadController::Initialize() {}
void DownloadController::OnCheckToStartGame() {}
void DownloadController::OnCheckDownloadResource() {}
void DownloadController::OnClickButtonPlay() {}
void DownloadController::OnSetUIProcess(float, const std::string&, int, int, bool) {}
float DownloadController::GetCurrentProcessValue() const { return 0; }
void DownloadController::OnShowProcess() {}
void DownloadController::OnHideProcess() {}
void DownloadController::StartLoadingFake() {}
void DownloadController::StopLoadingFake() {}
void DownloadController::OnEnable() {}

// Pictures can't be had yet.
DownloadUtils::DownloadUtils(Component* host) : host(host) {}

// The handle is a default one and the sprite callback is dropped, so no step may wait for a
// picture.
RoutineHandle DownloadUtils::LoadRestaurantResouces(const std::string&, Action<Sprite*>) {
	return {};
}
