#include "engine/motion/Tween.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/ui/Text.h"
#include "engine/values/Strings.h"
#include "game/ui/AudioManager.h"
#include "game/ui/Glissa.h"
#include "game/ui/I18nExtension.h"

REGISTER(AudioManager)

void AudioManager::OnEnable() {}
void AudioManager::PlayMusicNormal(TypeAudio, const std::string&, bool) {}
void AudioManager::GetPathAudioFromJson(const std::map<std::string, std::vector<std::string>>&) {}

void I18nExtension::SetTextI18n(Text* label, const std::string& key, const std::map<std::string, std::string>& paramValues, bool) {
	if (label) {
		label->SetText(GetTextI18n(key, paramValues));
	}
}

// English only.
std::string I18nExtension::GetTextI18n(const std::string& term, const std::map<std::string, std::string>& paramValues) {
	static const auto terms = Json::Read<std::map<std::string, std::string>>(Files::ReadText(Files::Content() + "/resources/Text/English.json"));
	auto found = terms->find(term);
	std::string text = found == terms->end() ? term : found->second;
	for (const auto& [name, value] : paramValues) {
		text = Strings::Replace(text, "{[" + name + "]}", value);
	}
	return text;
}

// Calls come in time but know no tags yet: a paused level doesn't hold them.
Ref<GlissaDescr> Glissa::delayedCall(float delayTime, Action<> callback) {
	static GlissaDescr untagged;
	Tween::DelayedCall(delayTime, std::move(callback));
	return &untagged;
}

GlissaDescr* GlissaDescr::setTag(TWEEN_TAG) {
	return this;
}
