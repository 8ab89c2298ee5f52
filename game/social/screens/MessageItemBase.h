#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

#include <memory>

class Image;
class Text;
struct MessageData;

// A row of the team's chat. The chat makes one for each entry that is seen, with a class of its own for every kind. It is used
// again for other entries: whatever arrives late must ask IsStill.
class MessageItemBase : public Component {
public:
	std::shared_ptr<MessageData> data; // what it shows

	void Init(std::shared_ptr<MessageData> msgData);
	virtual void UpdateUi() {}
	// The player's help has arrived: what it brings rises from the row.
	virtual void PlayAnimation() {}
	// The row becomes as high as its text needs.
	virtual void ResizeContent() {}
	bool IsExpiredMsg() const;

protected:
	void OnCreate() override;

	bool IsStill(const std::shared_ptr<MessageData>& entry) const { return data == entry; }
	bool IsMine() const;
	// The player has helped already, or taken the gift.
	bool HasHelped() const;
	void ShowFace();
	// Shows imgCoin for a moment, on its way up.
	void LetCoinRise();
	bool IsCoinRising() const { return rise.IsRunning(); }
	void FitBubble(Ref<Image> bubble, Ref<Text> text, float padding);

	// Empty in rows without a face or a coin.
	Ref<Image> imgAvatar;
	Ref<Image> imgCoin;

	COMPONENT(MessageItemBase, Component, imgAvatar, imgCoin)

private:
	void PutCoinBack();

	Vector2 rewardOriginPos;
	Tween rise;
};
