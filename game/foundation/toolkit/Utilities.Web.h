#pragma once

#include "engine/core/Action.h"
#include "engine/core/Routine.h"

#include <exception>
#include <memory>
#include <string>

class AudioClip;
class HttpRequest;
class Texture;

// One thing from an address, handed to a callback. The routines belong to whoever starts them: when that is gone, nothing is
// called back. What must be kept, or tried again, is for DownloadUtils and DownloadController.
namespace QuillBarrow::Utilities {
	Routine DownloadFile_CRT(std::string url, Action<std::shared_ptr<HttpRequest>> successCallback, Action<std::string> failCallback);
	// Null when it can't be had. The picture or sound is the caller's.
	Routine DownloadTextureCoroutine(std::string url, Action<Texture*> callback);
	Routine DownloadAudioClip_CRT(std::string url, Action<AudioClip*> onDone);

	// The address of a file. The routines above take those of the data folder, too.
	std::string FilepathToURL(const std::string& filepath);
	// Whether something failed because there is no such thing.
	bool IsDownloadFailFailBecauseOf404(const std::exception* e);
}
