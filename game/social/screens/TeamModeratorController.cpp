#include "game/social/screens/TeamModeratorController.h"

#include "engine/drawing/RichText.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/social/API.h"
#include "game/social/screens/MyTeamController.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/screens/TipText.h"

#include <algorithm>

REGISTER(TeamModeratorController)

void TeamModeratorController::OnCreate() {
	btnAssign->onClick.Add(this, &TeamModeratorController::OnClickBtnAssign);
	btnAssignDis->onClick.Add(this, &TeamModeratorController::OnClickBtnAssignDis);
	btnUnassign->onClick.Add(this, &TeamModeratorController::OnClickBtnUnassign);
	btnDelete->onClick.Add(this, &TeamModeratorController::OnClickBtnDelete);
}

void TeamModeratorController::OnDisable() {
	teamId = targetUserId = userId = 0;
}

void TeamModeratorController::InitParent(MyTeamController* team) {
	myTeam = team;
}

void TeamModeratorController::Init(int user, int team, int target, const std::string& name) {
	userId = user;
	teamId = team;
	targetUserId = target;
	fullName = name;
}

void TeamModeratorController::SetUi(bool activeBtnAssign, bool actionBtnAssignDis, bool activeBtnUnassign, bool activeBtnDelete, bool actionBtnDeleteDis) {
	btnAssign->node->SetActive(activeBtnAssign);
	btnAssignDis->node->SetActive(actionBtnAssignDis);
	btnUnassign->node->SetActive(activeBtnUnassign);
	btnDelete->node->SetActive(activeBtnDelete);
	btnDeleteDis->node->SetActive(actionBtnDeleteDis);
	const int count = UIUtils::ChildCountActive(btnRoot);
	if (count > 0) {
		imgBubble->node->SetSize({count > 1 ? bubble2ButtonWidth : bubble1ButtonWidth, imgBubble->node->GetSize().y});
	}
}

void TeamModeratorController::SetPos(Vector3 row) {
	constexpr float ASIDE = 400;
	constexpr float LOWEST = -348; // the bubble stays on the panel, also beside a row that is half hidden
	node->SetPosition(row);
	const Vector2 place = node->GetAnchoredPosition();
	node->SetAnchoredPosition({place.x + ASIDE, std::max(place.y, LOWEST)});
}

// --- the buttons ---

void TeamModeratorController::OnClickBtnAssign() {
	UIUtils::ShowMsgBox({.chooseYes = MakeAction(&Social::API::AssignModerator), .message = "Social/assign_moderator_confirm", .title = "Social/assign_moderator_title",
		.yesText = "Yes", .noText = "No", .revertBtn = true, .msgI18n_params = {{"NAME", EscapeTags(fullName)}}});
}

void TeamModeratorController::OnClickBtnAssignDis() {
	TipText::Create(btnAssignDis->node, TipDirection::Up, "Social/max_moderator_msg", {.textWidth = 350});
}

void TeamModeratorController::OnClickBtnUnassign() {
	AskUnfriendly("Social/unassign_moderator_title", "Social/unassign_moderator_confirm", ColorType::None, &Social::API::UnAssignModerator);
}

void TeamModeratorController::OnClickBtnDelete() {
	AskUnfriendly("Social/remove_player_title", "Social/kick_member_confirm_msg", ColorType::Red, &Social::API::KickMember);
}

void TeamModeratorController::AskUnfriendly(const std::string& title, const std::string& message, ColorType color, Command command) {
	UIUtils::ShowMsgBox({.chooseNo = MakeAction(command), .message = message, .title = title, .yesText = "No", .noText = "Yes", .revertBtn = true,
		.msgI18n_params = {{"NAME", EscapeTags(fullName)}}, .colorBtnRight = color});
}

// Keeps the member that the panel shows now: a tap on the question also closes the panel, which forgets it.
Action<> TeamModeratorController::MakeAction(Command command) {
	return {myTeam.Get(), [team = myTeam, command, target = targetUserId, teamOfIt = teamId, me = userId] {
		if (!UIUtils::CheckInternet()) {
			return;
		}
		command(target, teamOfIt, me, {team.Get(), [team, ring = team->ShowRing()](bool isDone, const std::string& message) {
			team->Refresh(); // also after a refusal: somebody may have been quicker
			if (!isDone) {
				team->ShowTip(message.empty() ? "Social/UNEXPECTED_ERROR_MSG" : message);
			}
		}});
	}};
}
