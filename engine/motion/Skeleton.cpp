#include "engine/motion/Skeleton.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <numeric>

Skeleton::Skeleton(std::shared_ptr<const SkeletonData> source) : data(std::move(source)) {
	if (!data) {
		throw Error("A skeleton needs its data");
	}
	bones.resize(data->bones.size());
	slots.resize(data->slots.size());
	places.resize(data->bones.size());
	looseEnds.resize(data->bones.size());
	SetToSetupPose();
}

bool Skeleton::SetSkin(std::string_view name) {
	int found = data->FindSkin(name);
	if (found < 0) {
		Log::Error(data->path + " has no skin \"" + std::string(name) + "\"");
		return false;
	}
	skin = found;
	return true;
}

void Skeleton::SetToSetupPose() {
	for (size_t i = 0; i < bones.size(); i++) {
		bones[i] = data->bones[i].pose;
	}
	SetSlotsToSetupPose();
}

void Skeleton::SetSlotsToSetupPose() {
	for (size_t i = 0; i < slots.size(); i++) {
		slots[i] = {data->slots[i].picture, data->slots[i].color, 0};
	}
}

void Skeleton::SetPicturesToSetupPose() {
	for (size_t i = 0; i < slots.size(); i++) {
		slots[i].picture = data->slots[i].picture;
	}
}

void Skeleton::KeepSeenPose() {
	if (seen) {
		oldBones = seenBones;
		fade = 0;
	}
}

void Skeleton::UpdatePlaces(float seconds) {
	seenBones = bones;
	if (fade < 1 && !oldBones.empty()) {
		for (size_t i = 0; i < bones.size(); i++) {
			seenBones[i].position = Lerp(oldBones[i].position, bones[i].position, fade);
			seenBones[i].rotation = Lerp(oldBones[i].rotation, bones[i].rotation, fade);
			seenBones[i].scale = Lerp(oldBones[i].scale, bones[i].scale, fade);
		}
	}
	for (size_t i = 0; i < bones.size(); i++) {
		int parent = data->bones[i].parent;
		places[i] = parent < 0 ? seenBones[i].Place() : places[parent] * seenBones[i].Place();
		if (data->bones[i].loose > 0) {
			places[i] = Swing(i, places[i], seconds);
		}
	}
	seen = true;
}

// The loose end of a bone hangs on a spring at the place where it would be if the bone were stiff.
// The bone turns and stretches after it.
Affine Skeleton::Swing(size_t bone, const Affine& stiff, float seconds) {
	const float damping = 0.22f;
	const float reach = 0.3f; // the end leaves its place by at most this share of the bone
	const float give = 0.08f; // and the bone grows or shrinks by this much
	const float step = 1 / 120.f;

	Vector2 tip = data->bones[bone].tip;
	Vector2 rest = stiff.Point(tip);
	LooseEnd& end = looseEnds[bone];
	if (!seen) {
		end = {rest, {}};
	}
	float pull = data->bones[bone].loose * 6.2831853f;
	for (float left = std::min(seconds, 0.1f); left > 0; left -= step) {
		float time = std::min(left, step);
		end.speed += ((rest - end.position) * (pull * pull) - end.speed * (2 * damping * pull)) * time;
		end.position += end.speed * time;
	}
	float most = (rest - stiff.origin).Length() * reach;
	Vector2 away = end.position - rest;
	if (away.Length() > most) {
		end.position = rest + away.Normalized() * most;
	}

	Vector2 now = stiff.Inverse().Point(end.position);
	float length = tip.Length();
	if (now.Length() < length * 0.1f) {
		return stiff;
	}
	float stretch = std::clamp(now.Length() / length, 1 - give, 1 + give);
	// A longer bone gets thinner, so that its area stays.
	Vector2 along = tip / length;
	Vector2 across = {-along.y, along.x};
	Vector2 direction = now.Normalized();
	Vector2 newAlong = direction * stretch;
	Vector2 newAcross = Vector2(-direction.y, direction.x) / std::sqrt(stretch);
	Affine bend{newAlong * along.x + newAcross * across.x, newAlong * along.y + newAcross * across.y, {}};
	return stiff * bend;
}

const std::vector<ShownPicture>& Skeleton::Shown() {
	if (!seen) {
		UpdatePlaces();
	}
	shown.clear();
	std::vector<int> layers;
	for (const SlotPose& slot : slots) {
		if (std::find(layers.begin(), layers.end(), slot.layer) == layers.end()) {
			layers.push_back(slot.layer);
		}
	}
	std::sort(layers.begin(), layers.end());
	Affine outside = Outside();
	for (int layer : layers) {
		for (size_t i = 0; i < slots.size(); i++) {
			const SlotPose& slot = slots[i];
			Color tint = slot.color * color;
			if (slot.layer != layer || slot.picture < 0 || tint.a <= 0) {
				continue;
			}
			int bone = data->slots[i].bone;
			int number = data->skins[skin].pictures[slot.picture];
			const SkeletonPicture& picture = data->pictures[number];
			Affine place = outside * places[bone];
			if (picture.onSheet) {
				place = place * data->bones[bone].toBone;
			}
			place = place * picture.pose.Place();
			if (std::abs(place.Determinant()) > 1e-6f) { // not shrunk to nothing
				shown.push_back({number, picture.sprite, place, tint});
			}
		}
	}
	return shown;
}
