#include "game/services/NativeShareUtils.h"

#include "engine/device/App.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/Deeds.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

REGISTER(NativeShareUtils)

// --- texts ---

static void ShareWith(std::initializer_list<const char*> apps, const std::string& message) {
	const auto app = std::ranges::find_if(apps, [](const char* one) { return Device::HasApp(one); });
	Device::Share({.title = App::GetName(), .text = message, .app = app == apps.end() ? "" : *app});
}

void NativeShareUtils::ShareTextMsg(const std::string& message) {
	ShareWith({}, message);
	Deeds::InvitedFriend();
}

void NativeShareUtils::ShareOnMessager(const std::string& message) {
	ShareWith({"com.facebook.orca", "com.facebook.mlite"}, message);
	Deeds::InvitedFriend();
}

void NativeShareUtils::ShareOnTwitter(const std::string& message) {
	ShareWith({"com.twitter.android", "com.twitter.android.lite"}, message);
	Deeds::InvitedFriend();
}

void NativeShareUtils::ShareTextMsgWithTexture(const std::string& title, const std::string& message, const std::string& filePath) {
	Device::Share({.title = title, .text = message, .file = filePath});
}

// --- the screen ---

void NativeShareUtils::ShareBtnPress() {
	NativeShareUtils* share = Instance();
	if (share && !share->isProcessing) {
		share->StartRoutine(share->ShareScreenNew());
	}
}

// Only players who have signed in at a server have a code to give away.
static std::string GetScreenWords() {
	const std::string code = DataLoginUtils::GetReferralCode();
	return code.empty() ? I18nExtension::GetTextI18n("referal_share_alone") : I18nExtension::GetTextI18n("referal_share", {{"CODE", code}});
}

Routine NativeShareUtils::ShareScreenNew() {
	const std::string picture = Files::Join(Files::Data(), "screenshot.png");
	isProcessing = true;
	CanvasShareObj->SetActive(true);
	Files::Delete(picture); // an old one must not go in place of one that failed
	Device::TakeScreenshot(picture, 2);
	co_await NextFrame();
	co_await EndOfFrame();
	CanvasShareObj->SetActive(false);
	co_await RealSeconds(1);
	Device::Share({.title = App::GetName(), .text = GetScreenWords(), .file = Files::Exists(picture) ? picture : ""});
}

// --- nothing calls these yet ---

void NativeShareUtils::ShareOnFaceBook(const std::string& message) {
	ShareWith({"com.facebook.katana", "com.facebook.lite"}, message);
}
