#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"

#include <string>

class Button;
class Image;
class MyTeamController;
enum class ColorType;

// What can be done with a member of the team, in a bubble beside the member's row: to make a moderator of them, to take that
// back, or to remove them. Each asks before.
class TeamModeratorController : public Component {
public:
	int targetUserId = 0; // 0: nobody

	void InitParent(MyTeamController* team);
	void Init(int userId, int teamId, int targetUserId, const std::string& fullName);
	void SetUi(bool activeBtnAssign, bool actionBtnAssignDis, bool activeBtnUnassign, bool activeBtnDelete, bool actionBtnDeleteDis);
	// Puts the bubble beside that place.
	void SetPos(Vector3 row);

protected:
	void OnCreate() override;
	void OnDisable() override;

private:
	using Command = void (*)(int target, int team, int user, Action<bool, std::string> callback);
	void OnClickBtnAssign();
	void OnClickBtnAssignDis();
	void OnClickBtnUnassign();
	void OnClickBtnDelete();
	// Asks before something unfriendly. There the box's button for "no" says "Yes", and does it.
	void AskUnfriendly(const std::string& title, const std::string& message, ColorType color, Command command);
	Action<> MakeAction(Command command);

	int teamId = 0;
	int userId = 0;
	std::string fullName;
	Ref<MyTeamController> myTeam;

	Ref<Node> btnRoot;
	Ref<Image> imgBubble;
	Ref<Button> btnAssign;
	Ref<Button> btnAssignDis;
	Ref<Button> btnDelete;
	Ref<Button> btnDeleteDis;
	Ref<Button> btnUnassign;
	float bubble2ButtonWidth = 350;
	float bubble1ButtonWidth = 180;

	COMPONENT(TeamModeratorController, Component, btnRoot, imgBubble, btnAssign, btnAssignDis, btnDelete, btnDeleteDis, btnUnassign, bubble2ButtonWidth,
		bubble1ButtonWidth)
};
