#pragma once

#include "engine/core/Component.h"

#include <vector>

class ScrollView;
class UserAvatarItemController;
struct UserAvatarData;

// The portraits that the player can choose from.
class UserAvatarController : public Component {
public:
	// Makes the portraits, and marks the player's own. A player without one gets one at random.
	void Init();
	void OnSelect(UserAvatarItemController* item);
	// The id of the marked one.
	int GetSelectedId() const;
	// An account was connected, and the player's portrait may have changed. If the account has a picture, it joins the others, in front, and the
	// first time it is also chosen.
	void InitFacebookAvatar(bool firstLoginCloud);

private:
	UserAvatarItemController* Create(const UserAvatarData& data);
	UserAvatarItemController* Find(int id) const;

	Ref<Node> userAvatarItem; // the original of all items
	Ref<ScrollView> scrollAvatars;
	Ref<UserAvatarItemController> selectedAvatarItem;
	std::vector<Ref<UserAvatarItemController>> userAvatarItemControllers;

	COMPONENT(UserAvatarController, Component, userAvatarItem, scrollAvatars)
};
