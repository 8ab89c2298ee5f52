#pragma once

#include "engine/motion/SkeletonData.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What a slot shows now.
struct SlotPose {
	int picture = -1;
	Color color;
	int layer = 0; // slots of a higher layer are drawn over all others
};

// One picture to draw: its middle lies at the origin of `place`.
struct ShownPicture {
	int picture = 0; // its number in SkeletonData::pictures
	const std::string& sprite;
	Affine place;
	Color color;
};

// One skeleton on the screen: the pose of its bones and slots. An AnimationState moves it, a renderer draws what Shown tells.
//
//	state.Update(seconds);
//	state.Apply(skeleton);
//	for (const ShownPicture& part : skeleton.Shown()) { ... }
class Skeleton {
public:
	explicit Skeleton(std::shared_ptr<const SkeletonData> data);

	const SkeletonData& Data() const { return *data; }

	// Dresses the skeleton. An unknown skin is logged and changes nothing.
	bool SetSkin(std::string_view name);

	void SetToSetupPose();
	void SetSlotsToSetupPose();
	void SetPicturesToSetupPose();

	// Works out where all bones stand. Loose bones swing on for this many seconds.
	void UpdatePlaces(float seconds = 0);
	// Where a bone stands, and how it is turned and scaled: the place for whatever is tied to it.
	Affine PlaceOf(int bone) const { return Outside() * places[bone]; }
	// The visible pictures in drawing order. Good until the next call.
	const std::vector<ShownPicture>& Shown();

	// Keeps the pose that was last seen, and fades from it to the present one: 0 shows the old pose, 1 the new one.
	void KeepSeenPose();
	void FadeFromSeenPose(float ratio) { fade = ratio; }

	Color color;
	bool flipX = false;
	bool flipY = false;
	std::vector<BonePose> bones;
	std::vector<SlotPose> slots;

private:
	struct LooseEnd {
		Vector2 position;
		Vector2 speed;
	};

	Affine Outside() const { return {{flipX ? -1.f : 1.f, 0}, {0, flipY ? -1.f : 1.f}, {}}; }
	Affine Swing(size_t bone, const Affine& stiff, float seconds);

	std::shared_ptr<const SkeletonData> data;
	int skin = 0;
	float fade = 1;
	bool seen = false; // UpdatePlaces ran at least once
	std::vector<BonePose> seenBones; // as they are drawn, while fading between two poses
	std::vector<BonePose> oldBones;  // the pose that fades away
	std::vector<Affine> places;
	std::vector<LooseEnd> looseEnds;
	std::vector<ShownPicture> shown;
};
