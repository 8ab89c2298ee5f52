#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "game/ui/AudioManager.h"
#include "game/ui/Glissa.h"
#include "game/ui/I18nExtension.h"
#include "game/ui/RouteController.h"

REGISTER(AudioManager)
REGISTER(RouteController)

void AudioManager::PlaySoundBtn() {}
void AudioManager::PlaySoundOpenPopup() {}
void AudioManager::PlaySoundClosePopup() {}
void AudioManager::GetPathAudioFromJson(const std::map<std::string, std::vector<std::string>>&) {}

void I18nExtension::SetTextI18n(Text* label, const std::string& key, const std::map<std::string, std::string>&, bool) {
	if (label) {
		label->SetText(key);
	}
}

std::string I18nExtension::GetTextI18n(const std::string& term, const std::map<std::string, std::string>&) {
	return term;
}

// Calls come in time but know no tags yet: a paused level doesn't hold them.
GlissaDescr* Glissa::delayedCall(float delayTime, Action<> callback) {
	static GlissaDescr untagged;
	Tween::DelayedCall(delayTime, std::move(callback));
	return &untagged;
}

GlissaDescr* GlissaDescr::setTag(TWEEN_TAG) {
	return this;
}
