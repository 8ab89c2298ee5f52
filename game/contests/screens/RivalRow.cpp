#include "game/contests/screens/RivalRow.h"

#include "game/contests/APIManager.h"
#include "game/contests/ContestHelpers.h"
#include "game/contests/screens/UILeaderBoard.h"
#include "game/data/ResourceManager.h"
#include "game/server/DataLoginUtils.h"
#include "game/ui/texts/I18nExtension.h"

namespace EventQM {
	REGISTER(RivalRow)
	REGISTER(ItemLeaderBoard)
	REGISTER(ItemLeaderChampion)

	// --- what all have ---

	void RivalRow::OnStart() {
		Base::OnStart();
		btnGift->onClick.Add(this, &RivalRow::OnClickBtnGift);
	}

	InviteJoinTeamController* RivalRow::GetInvitations() const {
		return UILeaderBoard::IsOpeningPopup() ? &UILeaderBoard::Instance->inviteJoinTeamCtrl : nullptr;
	}

	void RivalRow::InitData(const ItemRanking& row) {
		currentData = row;
		btnInvite->node->SetActive(false);
		if (!loadedIcon) {
			iconTarget->node->SetActive(false);
			StartRoutine(LoadIcon());
		}
		rewards.config = ParseListReward(row.reward);
		txtRank->SetText(row.rank);
		txtScore->SetText(ContestHelpers::GetScoreText(row.score));
		ShowMember();
		btnGift->node->SetActive(rewards.HasReward() || row.has_all_boost != 0);
		SetGiftBox(row.groupId - 1);
	}

	// An ended competition is asked for while its list is there already.
	Routine RivalRow::LoadIcon() {
		auto isKnown = [] { return UILeaderBoard::IsOpeningPopup() && UILeaderBoard::Instance->currentEvent.id != 0; };
		co_await Until(isKnown);
		const std::string name = APIManager::GetNameIconEvent(UILeaderBoard::Instance->currentEvent.count_by);
		ResourceManager::LoadSpriteFromCommonAtlas(name, {this, [this](Sprite* icon) {
			loadedIcon = icon != nullptr;
			iconTarget->SetSprite(icon);
			iconTarget->node->SetActive(loadedIcon);
		}});
	}

	void RivalRow::OnClickBtnGift() {
		if (UILeaderBoard::IsOpeningPopup()) {
			UILeaderBoard::Instance->ShowRewardInfor(btnGift->node->GetPosition(), rewards, currentData.has_all_boost);
		}
	}

	// --- the regular list ---

	void ItemLeaderBoard::InitData(const ItemRanking& row) {
		Base::InitData(row);
		const bool isTitle = row.isFirst == 1;
		groupScore->SetActive(!isTitle);
		groupHeader->SetActive(isTitle);
		isTitle ? ShowTitle() : ShowPlace();
		MarkOwn(row.userId == DataLoginUtils::GetSyncUserId());
	}

	// Each group has its own colour.
	static void SetGroupSprite(Image* image, const std::vector<Ref<Sprite>>& groups, int groupId) {
		if (groupId > 0 && groupId <= int(groups.size())) {
			image->SetSprite(groups[size_t(groupId - 1)]);
		}
	}

	void ItemLeaderBoard::ShowTitle() {
		I18nExtension::SetTextI18n(txtTitleGroup, "Event/ev_qm_group_" + std::to_string(currentData.groupId));
		SetGroupSprite(bgTop, UILeaderBoard::Instance->listSprTop, currentData.groupId);
	}

	void ItemLeaderBoard::ShowPlace() {
		const bool isLast = currentData.isLast == 1;
		bgBot->node->SetActive(isLast);
		bgMid->node->SetActive(!isLast);
		SetGroupSprite(bgBot, UILeaderBoard::Instance->listSprBot, currentData.groupId);
		SetGroupSprite(bgMid, UILeaderBoard::Instance->listSprMid, currentData.groupId);
	}

	void ItemLeaderBoard::MarkOwn(bool isOwn) {
		bgMe->SetActive(isOwn);
		bgNormal->SetActive(!isOwn);
		for (const Ref<Text>& text : {txtName, txtRank, txtScore}) {
			text->SetColor(isOwn ? colorTextMe : colorTextDefault);
		}
	}

	// --- the champions' ---

	void ItemLeaderChampion::InitData(const ItemRanking& row) {
		Base::InitData(row);
		const auto& trophies = UILeaderBoard::Instance->listTrophy;
		const bool hasTrophy = row.rank >= 1 && row.rank <= int(trophies.size());
		iconTrophy->node->SetActive(hasTrophy);
		if (hasTrophy) {
			iconTrophy->SetSprite(trophies[size_t(row.rank - 1)]);
		}
	}
}
