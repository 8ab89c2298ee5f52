#include "game/social/screens/GuildQuestTips.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "game/social/screens/GuildLeagueItem.h"

namespace Social::Guild {
	REGISTER(GuildQuestTips)

	void GuildQuestTips::OnCreate() {
		btnTap->onClick.Add(this, &GuildQuestTips::OnClickBtnTap);
	}

	void GuildQuestTips::LetTap(Ref<Node> bubble) {
		bubble->SetActive(true);
		txtTapToContinue->SetActive(true);
		btnTap->SetInteractable(true);
	}

	void GuildQuestTips::Init(int currentLeagueId) {
		constexpr float STEP = 0.2f;
		tut1->SetActive(true);
		tut2->SetActive(false);
		txtTapToContinue->SetActive(false);
		bubbleTut1->SetActive(false);
		btnTap->SetInteractable(false);
		for (size_t i = 0; i < listItem.size(); i++) {
			const bool isLast = i + 1 == listItem.size();
			listItem[i]->UpdateText(currentLeagueId);
			listItem[i]->PlayAnim(float(i) * STEP, isLast ? Action<>(this, [this] { LetTap(bubbleTut1); }) : Action<>());
		}
	}

	void GuildQuestTips::OnClickBtnTap() {
		if (tut2->IsActive()) {
			node->SetActive(false);
		} else {
			ShowSecondPage();
		}
	}

	void GuildQuestTips::ShowSecondPage() {
		constexpr float SECONDS = 0.4f;
		txtTapToContinue->SetActive(false);
		btnTap->SetInteractable(false);
		tut1->SetActive(false);
		tut2->SetActive(true);
		bubbleTut2->SetActive(false);
		tut2Panel1->SetLocalScale({});
		tut2Panel2->SetLocalScale({});
		Tween::Scale(tut2Panel1, 1, SECONDS).SetEase(Ease::OutBack);
		Tween::Scale(tut2Panel2, 1, SECONDS).SetEase(Ease::OutBack).SetDelay(SECONDS).OnComplete(Action<>(this, [this] { LetTap(bubbleTut2); }));
	}
}
