#include "game/social/screens/GuildQuestFx.h"

#include "engine/motion/SkeletonView.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/I18nExtension.h"

namespace Social::Guild {
	REGISTER(GuildQuestFx)

	void GuildQuestFx::OnCreate() {
		btnClose->onClick.Add(Action<>(this, [this] { node->SetActive(false); }));
	}

	void GuildQuestFx::Prepare(Ref<Node> shown, Ref<Text> title, Ref<Text> content, int leagueId, const std::string& key) {
		for (const Ref<Node>& part : {rankUp, rankDown, rankRemain}) {
			part->SetActive(part == shown);
		}
		lightRankUp->SetActive(false);
		btnClose->SetInteractable(false);
		const std::string league = I18nExtension::GetTextI18n("Event/ev_gq_group" + std::to_string(leagueId));
		title->SetText(league);
		title->node->SetActive(false);
		content->SetText(I18nExtension::GetTextI18n(key, {{"NAME", league}}));
	}

	void GuildQuestFx::Finish() {
		btnClose->SetInteractable(true);
	}

	// --- up ---

	void GuildQuestFx::OnRankUp(int newLeagueId, Sprite* currentLeagueIcon, Sprite* newLeagueIcon) {
		Prepare(rankUp, txtRankUp, txtRankUpContent, newLeagueId, "Event/rank_up_text");
		imgRankUp->SetSprite(currentLeagueIcon);
		imgNewRankUp->SetSprite(newLeagueIcon);
	}

	void GuildQuestFx::PlayRankUp() {
		constexpr float ABOVE = 700; // out of the screen
		txtRankUpContent->node->SetActive(false);
		imgRankUp->node->SetActive(true);
		imgNewRankUp->node->SetActive(true);
		const Vector2 place = imgRankUp->node->GetAnchoredPosition();
		imgNewRankUp->node->SetAnchoredPosition(place + Vector2(0, ABOVE));
		Tween::MoveAnchored(imgNewRankUp->node, place, 1.2f).SetEase(Ease::OutBounce).OnComplete(Action<>(this, [this] {
			lightRankUp->SetActive(true);
			txtRankUp->node->SetActive(true);
			txtRankUpContent->node->SetActive(true);
			imgRankUp->node->SetActive(false);
			Finish();
		}));
	}

	// --- down ---

	void GuildQuestFx::OnRankDown(int leagueId, Sprite* spriteLeague) {
		Prepare(rankDown, txtRankDown, txtRankDownContent, leagueId, "Event/rank_down_text");
		imgRankDown->SetSprite(spriteLeague);
		imgRankDown->node->SetActive(false);
	}

	void GuildQuestFx::PlayAnimRankDown(int leagueId, Action<> onComplete) {
		static constexpr const char* ANIMATIONS[] = {"Wooden", "Bronze", "Sliver", "Gold", "Emerald", "Ruby", "Royal"}; // as the skeleton calls them
		const bool isKnown = leagueId >= 0 && leagueId < int(std::size(ANIMATIONS));
		txtRankDownContent->node->SetActive(true);
		skeletonLeague->node->SetActive(true);
		skeletonLeague->SetFrozen(false);
		auto entry = skeletonLeague->GetState()->SetAnimation(0, ANIMATIONS[isKnown ? leagueId : 1], false);
		entry->onComplete.Add(Action<TrackEntry&>(this, [this, onComplete](TrackEntry&) {
			txtRankDown->node->SetActive(true);
			imgRankDown->node->SetActive(true);
			onComplete();
			Finish();
		}));
	}

	// --- neither ---

	void GuildQuestFx::OnRankRemain(int leagueId, Sprite* spriteLeague) {
		Prepare(rankRemain, txtRankRemain, txtRankRemainContent, leagueId, "Event/rank_remain_text");
		imgRankRemain->SetSprite(spriteLeague);
	}

	void GuildQuestFx::PlayAnimRemain() {
		imgRankRemain->SetAlpha(0);
		Tween::Fade(imgRankRemain, 1, 0.5f).OnComplete(Action<>(this, [this] {
			txtRankRemain->node->SetActive(true);
			Finish();
		}));
	}
}
