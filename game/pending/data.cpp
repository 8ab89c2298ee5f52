#include "game/data/DownloadDefine.h"

// There is no manifest yet, and so no file to forget.
void DownloadDefine::ClearListFileConfigureVersion() {}
