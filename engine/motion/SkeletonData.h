#pragma once

#include "engine/motion/SkeletonAnimation.h"
#include "engine/values/Affine.h"
#include "engine/values/Color.h"

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Where a bone stands in its parent, or a picture on its bone.
struct BonePose {
	Vector2 position;
	float rotation = 0; // degrees, anticlockwise
	Vector2 scale = {1, 1};

	Affine Place() const { return Affine::Make(position, rotation, scale); }
};

struct SkeletonBone {
	std::string name;
	int parent = -1; // stands earlier in the list
	BonePose pose;
	Affine toBone;   // from the skeleton into the bone, while it stands in its setup pose
	Vector2 tip;     // its loose end, seen from the bone; zero for a stiff bone
	float loose = 0; // swings in a second; 0 for a stiff bone
};

// A sprite and how it hangs on the bone of the slot that shows it.
struct SkeletonPicture {
	std::string name;
	std::string sprite; // its name in the atlas
	BonePose pose;
	bool onSheet = false; // the position is seen from the skeleton, as in a drawing that all pictures share
};

// A place in the drawing order that shows one picture at a time.
struct SkeletonSlot {
	std::string name;
	int bone = 0;
	int picture = -1; // none
	Color color;
};

struct SkeletonSkin {
	std::string name;
	std::vector<int> pictures; // for each picture, the one shown in its place
};

// Everything about one kind of skeleton: bones, slots in drawing order, pictures, skins and animations.
// Read once from a text file (docs/skeletons.md tells the format), then shared by all skeletons of the kind.
class SkeletonData {
public:
	// Gives the text of a file, or nothing when there is no such file.
	using Source = std::function<std::optional<std::string>(const std::string& path)>;

	// Reads a skeleton. What is wrong is logged with file and line, and there is no data then.
	static std::shared_ptr<const SkeletonData> Read(const std::string& path, const Source& source);
	// The same from files, such as Files::Resource("Skeletons/Customers/mina").
	static std::shared_ptr<const SkeletonData> ReadFile(const std::string& path);
	// Takes the place of a skeleton that can't be read, so that the game goes on: it shows nothing, has every skin and every
	// animation that somebody asks for, and each animation lasts a second.
	static std::shared_ptr<const SkeletonData> MakeEmpty(const std::string& path);

	const SkeletonAnimation* FindAnimation(std::string_view name) const;
	int FindBone(std::string_view name) const; // -1 when there is none, as in the next three
	int FindSlot(std::string_view name) const;
	int FindPicture(std::string_view name) const;
	int FindSkin(std::string_view name) const;

	std::string path;
	std::vector<SkeletonBone> bones;
	std::vector<SkeletonSlot> slots;
	std::vector<SkeletonPicture> pictures;
	std::vector<SkeletonSkin> skins; // the first one, "default", shows every picture as it is
	std::vector<SkeletonAnimation> animations;

private:
	bool isEmpty = false;
	mutable std::deque<SkeletonAnimation> askedFor; // the animations of an empty skeleton
};
