#include "game/contests/screens/RivalRow.h"

#include "game/contests/APIManager.h"
#include "game/contests/screens/UILeaderBoard.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/ResourceManager.h"
#include "game/ui/texts/I18nExtension.h"

namespace EventQM {
	REGISTER(RivalRow)
	REGISTER(ItemLeaderBoard)
	REGISTER(ItemLeaderChampion)

	// --- what all have ---

	void RivalRow::InitData(const ItemRanking& row) {
		ShowPlace(row, row.reward);
		if (!loadedIcon) {
			iconTarget->node->SetActive(false);
			if (node->IsActiveInTree()) { // not when the list arrives in the frame in which its window closes
				StartRoutine(LoadIcon());
			}
		}
		ShowMember();
	}

	// Shows the picture of what the competition counts, once that is known. For an ended one, the answer may come after the list.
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

	// --- the regular list ---

	void ItemLeaderBoard::InitData(const ItemRanking& row) {
		Base::InitData(row);
		const bool isTitle = row.isFirst == 1;
		groupScore->SetActive(!isTitle);
		groupHeader->SetActive(isTitle);
		isTitle ? ShowTitle() : ShowRail();
		MarkOwn(row.userId == DataLoginUtils::GetSyncUserId());
	}

	void ItemLeaderBoard::ShowTitle() {
		I18nExtension::SetTextI18n(txtTitleGroup, "Event/ev_qm_group_" + std::to_string(currentData.groupId));
		SetGroupSprite(bgTop, GetBoard()->listSprTop);
	}

	void ItemLeaderBoard::ShowRail() {
		const bool isLast = currentData.isLast == 1;
		bgBot->node->SetActive(isLast);
		bgMid->node->SetActive(!isLast);
		SetGroupSprite(bgBot, GetBoard()->listSprBot);
		SetGroupSprite(bgMid, GetBoard()->listSprMid);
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
