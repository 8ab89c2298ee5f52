#pragma once

#include "engine/core/Action.h"
#include "engine/core/Routine.h"

#include <exception>
#include <memory>
#include <string>

class AudioClip;
class HttpRequest;
class Texture;

// Load one file, picture or sound from an address and hand it to a callback. The caller starts the routine on a component; when
// that is destroyed, nothing is called back. DownloadUtils and DownloadController also keep what they load, and try again.
namespace QuillBarrow::Utilities {
	Routine DownloadFile_CRT(std::string url, Action<std::shared_ptr<HttpRequest>> successCallback, Action<std::string> failCallback);
	// The callback gets null when it failed. The picture or sound belongs to the callback's side.
	Routine DownloadTextureCoroutine(std::string url, Action<Texture*> callback);
	Routine DownloadAudioClip_CRT(std::string url, Action<AudioClip*> onDone);

	// The "file://" address of a file. The routines above also take such addresses, for files in the data folder.
	std::string FilepathToURL(const std::string& filepath);
	// Whether a download has failed because the server has no such file.
	bool IsDownloadFailFailBecauseOf404(const std::exception* e);
}
