#include "engine/ui/Particles.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/values/Random.h"

#include <algorithm>
#include <cmath>

REGISTER(Particles)

namespace {
	const size_t mostParticles = 1000;
	const float longestStep = 0.1f; // after a longer frame, particles go on as after this one
	const float toRadians = 0.017453292f;

	// Particles have random numbers of their own, so that they never change what happens in the game.
	float Pick(Vector2 fromTo) {
		static RandomSource chance(7);
		return chance.Range(fromTo.x, fromTo.y);
	}
}

void Particles::Play() {
	isSending = true;
	runTime = 0;
	due = 0;
	lastPlace = node->ToWorld({});
	Emit(burst);
}

void Particles::Stop() {
	isSending = false;
}

void Particles::Clear() {
	flying.clear();
	MarkDirty();
}

void Particles::OnEnable() {
	if (playsAtOnce) {
		Play();
	}
}

void Particles::OnDisable() {
	Stop();
	Clear();
}

void Particles::Emit(int count) {
	Rect rect = node->GetRect();
	for (int i = 0; i < count && flying.size() < mostParticles; i++) {
		Particle particle{};
		particle.position = {Pick({rect.x, rect.x + rect.width}), Pick({rect.y, rect.y + rect.height})};
		float way = Pick(angle) * toRadians;
		particle.velocity = Vector2(std::cos(way), std::sin(way)) * Pick(speed);
		particle.angle = Pick(startAngle);
		particle.turn = Pick(turn);
		particle.size = Pick(size);
		particle.lifetime = std::max(Pick(lifetime), 0.01f);
		particle.sprite = sprites.empty() ? 0 : std::min(int(Pick({0, float(sprites.size())})), int(sprites.size()) - 1);
		particle.color = startColor;
		flying.push_back(particle);
	}
	MarkDirty();
}

void Particles::OnUpdate() {
	if (!IsPlaying()) {
		return;
	}
	float seconds = std::min(Time::delta, longestStep);
	if (trails) {
		StayBehind();
	}
	Move(seconds);
	if (isSending) {
		Send(seconds);
	}
	MarkDirty();
}

void Particles::Send(float seconds) {
	due += rate * seconds;
	int count = int(due);
	due -= count;
	Emit(count);
	runTime += seconds;
	if (runTime < duration) {
		return;
	}
	if (!loops) {
		Stop();
		return;
	}
	runTime = 0;
	Emit(burst);
}

void Particles::Move(float seconds) {
	float kept = std::pow(std::clamp(1 - drag, 0.f, 1.f), seconds);
	for (Particle& particle : flying) {
		particle.age += seconds;
		particle.velocity = (particle.velocity + gravity * seconds) * kept;
		particle.position += particle.velocity * seconds;
		particle.angle += particle.turn * seconds;
	}
	std::erase_if(flying, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

void Particles::StayBehind() {
	Vector2 place = node->ToWorld({});
	Vector2 step = node->GetWorld().Inverse().Direction(lastPlace - place);
	lastPlace = place;
	for (Particle& particle : flying) {
		particle.position += step;
	}
}

void Particles::Build(Mesh& mesh) {
	Blend blend = glows ? Blend::Add : Blend::Normal;
	for (const Particle& particle : flying) {
		const Sprite* sprite = sprites.empty() ? nullptr : sprites[particle.sprite].Get();
		if (!sprites.empty() && !sprite) {
			continue;
		}
		float age = particle.age / particle.lifetime;
		Color shown = particle.color * Lerp(Color(), endColor, std::max(age * 2 - 1, 0.f));
		float width = particle.size * Lerp(1.f, endSize, age);
		float height = sprite ? width * sprite->size.y / sprite->size.x : width;
		size_t first = mesh.vertices.size();
		if (sprite) {
			mesh.AddSprite(sprite, {-width / 2, -height / 2, width, height}, shown, blend);
		} else {
			mesh.Use(nullptr, blend);
			mesh.AddQuad({-width / 2, -height / 2, width, height}, shown);
		}
		Affine place = Affine::Make(particle.position, particle.angle, {1, 1});
		for (size_t i = first; i < mesh.vertices.size(); i++) {
			mesh.vertices[i].position = place.Point(mesh.vertices[i].position);
		}
	}
}

void Particles::AddSprites(std::set<const Sprite*>& all) const {
	all.insert(sprites.begin(), sprites.end());
}
