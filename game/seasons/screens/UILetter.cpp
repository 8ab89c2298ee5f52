#include "game/seasons/screens/UILetter.h"

#include "game/data/AssetBundleLoader.h"
#include "game/seasons/SpecialEventManager.h"
#include "game/ui/sound/AudioManager.h"

namespace EventSP {
	REGISTER(UILetter)

	void UILetter::OnShow() {
		Base::OnShow();
		AudioManager::PauseMusicSingle(TypeAudio::Music_Map);
		AssetBundleLoader::Instance()->LoadAudioBundleGamePlay(SpecialEventManager::GetShownEvent()->rest_id,
			{this, [] { AudioManager::PlayMusicNormal(TypeAudio::Music_Bg_GamePlay, "", true); }});
	}

	void UILetter::ResumeMusicMap() {
		AudioManager::StopMusicSingle(TypeAudio::Music_Bg_GamePlay);
		AudioManager::UnPauseSingleAudio(TypeAudio::Music_Map);
		AudioManager::PlayMusicMap(); // anew: the party's sounds were loaded in place of the map's
	}

	void UILetter::OnClickBtnClose() {
		Base::OnClickBtnClose();
		ResumeMusicMap();
	}
}
