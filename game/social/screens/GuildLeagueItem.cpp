#include "game/social/screens/GuildLeagueItem.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"

namespace Social::Guild {
	REGISTER(GuildLeagueItem)

	void GuildLeagueItem::UpdateText(int leagueId) {
		txtYourLeague->SetActive(league == leagueId);
		imgLight->SetActive(league == leagueId);
	}

	void GuildLeagueItem::PlayAnim(float delay, Action<> callBack) {
		root->SetActive(true);
		root->SetLocalScale({});
		Tween::Scale(root, 1, 0.2f).SetEase(Ease::OutBack).SetDelay(delay).OnComplete(callBack);
	}
}
