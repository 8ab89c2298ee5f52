#pragma once

#include "engine/ui/Button.h"
#include "game/data/DownloadTrigger.h"

// Asks the player to go online and try again. Lies over the download scene, where popups can't open yet.
class PopupRequireInternet : public Component {
	COMPONENT(PopupRequireInternet, Component, btnRetry)
public:
	void OnClickBtnReconnect();

protected:
	void OnEnable() override;
	void OnStart() override;

private:
	Ref<Button> btnRetry;
	Ref<DownloadTrigger> trigger; // the job that waits
};
