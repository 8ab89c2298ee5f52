#pragma once

#include "engine/ui/InputField.h"
#include "game/ui/popups/UIPopWindows.h"

#include <memory>

class UserAvatarController;
struct APILoginResult;

// The player's name and picture, and a way to connect an account.
class ProfileController : public UIPopWindows {
public:
	// Only "Continue" closes it.
	void LockUi();
	// It opened by itself, as analytics shall know.
	void SetAutoPopup() { isAutoPopup = true; }

	void OnShow() override;

protected:
	void OnCreate() override;

private:
	void Refresh();
	void ShowConnectButtons();
	void FilterName();
	bool IsNameGood() const;
	void CheckName();

	void OnClickBtnContinue();
	void Send();
	void Finish();
	void OnClickBtnConnect();
	void OnClickBtnConnectOptions();

	void OnAfterLogin(std::shared_ptr<APILoginResult> result, bool loginCloud);
	void OnAfterChooseData(bool chooseLocal);

	bool isAutoPopup = false;
	Ref<InputField> inputNameEx;
	Ref<UserAvatarController> userAvatarController;
	Ref<Button> btnConnect;
	Ref<Button> btnConnectOptions;
	Ref<Button> btnContinue;
	Ref<Button> btnContinueDis; // its grey twin, for names that aren't good

	COMPONENT(ProfileController, UIPopWindows, inputNameEx, userAvatarController, btnConnect, btnConnectOptions, btnContinue, btnContinueDis)

	// --- nothing calls these yet ---
public:
	// The player can type a name at once.
	void SelectAllName();
};
