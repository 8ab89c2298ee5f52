#include "game/contests/screens/ItemRestaurant.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/values/Format.h"
#include "game/contests/APIEventManager.h"
#include "game/contests/screens/UIEvent.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/ResourceManager.h"
#include "game/map/ContestHelpers.h"
#include "game/social/SocialManager.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(ItemRestaurant)

// --- what it shows ---

void ItemRestaurant::InitUI() {
	InitData();
	node->SetActive(resID > 0);
	if (resID == 0) {
		return;
	}
	ContestHelpers::LoadRestaurantPicture(resID, {this, [this](Sprite* picture) { iconRestaurant->SetSprite(picture); }});
	const bool isOpen = APIItemMapSupport::RestCanPlayNow(resID);
	objUnlock->SetActive(isOpen);
	objLock->SetActive(!isOpen);
	SetNameRest();
	if (!isOpen) {
		SetNameRestLock();
		I18nExtension::SetTextI18n(txtLock, GameUtils::IsRestaurantUnLocked(resID) ? "UIEvent/Fetch" : "UIEvent/Locked");
	}
}

void ItemRestaurant::SetNameRest() {
	txtRestName->SetText(APIItemMapSupport::GetNameRestI18(resID));
}

void ItemRestaurant::SetNameRestLock() {
	txtRestName2->SetText(APIItemMapSupport::GetNameRestI18(resID));
}

void ItemRestaurant::InitData() {
	const auto& event = APIEventManager::eventModel;
	if (!event) {
		return;
	}
	const auto place = size_t(indexItem);
	resID = place < event->list_id_rest.size() ? event->list_id_rest[place] : 0;
	ResourceManager::LoadIconCoin(resID, {this, [this](Sprite* picture) { coin->SetSprite(picture); }});
	ShowLeader();
	ShowScores();
}

void ItemRestaurant::ShowLeader() {
	const auto& leaders = APIEventManager::eventModel->best_player;
	const auto place = size_t(indexItem);
	if (place >= leaders.size() || !leaders[place]) {
		I18nExtension::SetTextI18n(txtPlayerName, "Event/Best Player");
		txtHighScorePlayer->SetText("0");
		return;
	}
	const ModelBestPlayer& leader = *leaders[place];
	txtHighScorePlayer->SetText(I18nExtension::GroupDigits(leader.score));
	const auto user = ParseInt(leader.user_id);
	const auto avatar = ParseInt(leader.avatar_id);
	if (user && avatar) {
		currentUserId = *user;
		const MemberData* member = SocialManager::FindMember(*user); // newer than the event's record
		ShowMember(member ? *member : MemberData{.id = *user, .name = leader.fullname, .avatar_id = *avatar, .avatar_url = leader.avatar_url});
	}
}

void ItemRestaurant::ShowMember(const MemberData& member) {
	txtPlayerName->SetText(member.name);
	SocialManager::GetMemberAvatar(member.id, member.avatar_id, member.avatar_url, {this, [this, user = currentUserId](Sprite* face) {
		if (user == currentUserId) { // somebody else may lead when the face arrives
			imgAvatar->SetSprite(face);
		}
	}});
}

void ItemRestaurant::ShowScores() {
	auto standing = APIEventManager::dicScoreMe.find(std::to_string(resID));
	const bool hasPlayed = standing != APIEventManager::dicScoreMe.end();
	txtMeTotalScore->SetText(I18nExtension::GroupDigits(hasPlayed ? standing->second.best_score : 0));
	txtTotalScore->SetText(I18nExtension::GroupDigits(hasPlayed ? standing->second.total_score : 0));
}

// --- being chosen ---

void ItemRestaurant::OnSetButtonChoose() {
	SetChosen(true);
}

void ItemRestaurant::OnSetButtonNormal() {
	SetChosen(false);
}

void ItemRestaurant::SetChosen(bool isChosen) {
	bgChoose->SetActive(isChosen);
	bgNormal->SetActive(!isChosen);
	const float scale = isChosen ? 0.95f : 0.9f;
	Tween::Scale(root, {scale, scale, 1}, 0.18f).SetEase(Ease::InOutBack);
	for (const Ref<Text>& score : {txtMeTotalScore, txtTotalScore}) {
		score->SetColor(isChosen ? uiEvent->textColor_Value_Choose : uiEvent->textColor_Value_Normal);
	}
	for (const Ref<Text>& caption : {txtMeTotalScoreSub, txtTotalScoreSub}) {
		caption->SetColor(isChosen ? uiEvent->textColor_Choose : uiEvent->textColor_Normal);
	}
	imgTitle->SetSprite(isChosen ? sprTitleChoose : sprTitleNormal);
	imgTitle2->SetSprite(isChosen ? sprTitleChoose : sprTitleLocked);
}
