#pragma once

#include "engine/core/Component.h"

class Image;
class Text;
struct MemberData;

// A friend, with portrait and name.
class InviteClaimItem : public Component {
public:
	int userId = 0;

	// Shows "Loading…" until SetData.
	void Init(int id);
	void SetData(const MemberData& data);

private:
	Ref<Image> imgAvatar;
	Ref<Text> txtName;
	Ref<Node> loadIndicator;

	COMPONENT(InviteClaimItem, Component, imgAvatar, txtName, loadIndicator)
};
