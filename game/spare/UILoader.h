#pragma once

#include "engine/core/Component.h"

class Image;
class SkeletonAsset;
class SkeletonView;
class Sprite;

// Gives its object a picture and a skeleton of ListUILoader's when it starts.
class UILoader : public Component {
public:
	void StartLoadUI();
	// Null when there is none of that name.
	static Sprite* GetSpriteName(const std::string& imgName);
	static SkeletonAsset* GetSkeletonDataAsset(const std::string& spineName);

protected:
	void OnStart() override { StartLoadUI(); }

private:
	Ref<Image> imgButton;
	Ref<SkeletonView> spineIcon;
	std::string imageName;
	std::string spineName;

	COMPONENT(UILoader, Component, imgButton, spineIcon, imageName, spineName)
};
