#pragma once

#include "engine/core/Component.h"
#include "engine/ui/Button.h"

// Asks the player to go online and try again. Lies over the download scene, where popups can't open yet. SceneDownloadData
// shows it, and knows which job waits for the answer.
class PopupRequireInternet : public Component {
	COMPONENT(PopupRequireInternet, Component, btnRetry)
public:
	void OnClickBtnReconnect();

protected:
	void OnEnable() override;
	void OnStart() override;

private:
	Ref<Button> btnRetry;
};
