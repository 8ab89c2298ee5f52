#pragma once

#include "engine/motion/AnimationState.h"
#include "engine/motion/Skeleton.h"
#include "engine/ui/Graphic.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class Sprite;

// Draws a skeleton and keeps it moving, in popups and in scenes alike. The skeleton stands on its node's pivot.
//
//	mina +SkeletonView data=Customers/mina atlas=customers animation=idle      # in a template
//	view->GetState()->SetAnimation(0, "happy", false);
//
// The skeleton and its state can be used at once, also on a node that was never active. When the file is damaged, nothing
// is seen, but the animations run. On a hidden node everything stands still.
class SkeletonView : public Renderer {
public:
	// Gives a skeleton of a bundle its name, by which every view finds it: "Diner/Patty" for "…/Skeletons/Diner/Patty.txt".
	static void Use(const std::string& path);

	// Never null.
	Skeleton* GetSkeleton();
	AnimationState* GetState();

	// Takes another file of content/resources/Skeletons, and starts anew.
	void SetData(const std::string& name, const std::string& newAtlas);
	// Takes a skeleton that was read already, such as a bundle's. Copies of the node don't get it.
	void SetData(std::shared_ptr<const SkeletonData> newData, const std::string& newAtlas);
	// Starts anew: the first skin, the setup pose, the first animation.
	void Rebuild();
	// The animation and the skin with which Rebuild begins. Setting them changes nothing before that.
	const std::string& GetFirstAnimation() const { return animation; }
	void SetFirstAnimation(const std::string& name) { animation = name; }
	const std::string& GetFirstSkin() const { return skin; }
	void SetFirstSkin(const std::string& name) { skin = name; }
	// The smallest upright rectangle around its pictures as they stand now, in units around the pivot.
	Rect GetShownRect();
	void AddSprites(std::set<const Sprite*>& all) const override;
	// Shows the state's present moment at once instead of in the next frame.
	void ApplyPose();

	// The speed of everything that plays on it.
	float GetTimeScale() const { return timeScale; }
	void SetTimeScale(float scale) { timeScale = scale; }
	// A frozen skeleton stands still, whatever plays.
	bool IsFrozen() const { return frozen; }
	void SetFrozen(bool isFrozen) { frozen = isFrozen; }

protected:
	void OnCreate() override;
	void OnEnable() override;
	void OnUpdate() override;
	void Build(Mesh& mesh) override;

private:
	Sprite* GetSprite(const ShownPicture& part);

	std::string data;  // a file of content/resources/Skeletons
	std::string atlas; // has its pictures
	std::string animation; // to begin with; empty means none
	std::string skin;      // to begin with; empty means the default one
	bool loop = true;
	float timeScale = 1;
	bool frozen = false;
	float startOffset = 0; // seconds into the first animation

	std::shared_ptr<const SkeletonData> given; // in place of the file
	std::unique_ptr<Skeleton> skeleton;
	std::shared_ptr<AnimationState> state;
	std::vector<std::optional<Ref<Sprite>>> sprites; // by the picture's number; looked for when it is first drawn

	COMPONENT(SkeletonView, Renderer, data, atlas, animation, skin, loop, timeScale, frozen, startOffset)
};
