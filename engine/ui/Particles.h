#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/ui/Graphic.h"

// Many small sprites that fly out of its rectangle: confetti, smoke, sparks. Starts by itself when it is shown.
// "From, to" settings are drawn by lot for each particle; angles count from the right, in degrees.
class Particles : public Renderer {
public:
	// Starts anew. Particles that still fly go on.
	void Play();
	// No new ones; those that fly end their way.
	void Stop();
	void Clear();
	void Emit(int count);
	// Still sending some out, or some still fly.
	bool IsPlaying() const { return isSending || !flying.empty(); }
	void SetStartColor(Color newColor) { startColor = newColor; }

	bool Contains(Vector2) const override { return false; }
	void AddSprites(std::set<const Sprite*>& all) const override;

protected:
	void OnEnable() override;
	void OnDisable() override;
	void OnUpdate() override;
	void Build(Mesh& mesh) override;

private:
	struct Particle {
		Vector2 position;
		Vector2 velocity;
		float angle;
		float turn; // degrees for each second
		float size;
		float age;
		float lifetime;
		int sprite;
		Color color;
	};
	void Send(float seconds);
	void Move(float seconds);
	void StayBehind();

	std::vector<Ref<Sprite>> sprites;
	int burst = 0;      // at once, at the start
	float rate = 10;    // for each second
	float duration = 1; // of one run
	bool loops = true;
	bool playsAtOnce = true;
	bool trails = false;   // what flies already doesn't follow its object
	Vector2 lifetime = {1, 1};
	Vector2 speed = {100, 200};
	Vector2 angle = {0, 360};
	Vector2 gravity = {0, 0};
	float drag = 0; // the part of its speed that a particle loses in each second
	Vector2 size = {40, 40};
	float endSize = 1; // of its first size
	Vector2 startAngle = {0, 0};
	Vector2 turn = {0, 0};
	Color startColor;
	Color endColor = {1, 1, 1, 0}; // multiplied with the start colour over the second half of its life
	bool glows = false;            // adds its light to what lies behind

	bool isSending = false;
	float runTime = 0;
	float due = 0;
	Vector2 lastPlace; // in the world
	std::vector<Particle> flying;

	COMPONENT(Particles, Renderer, sprites, burst, rate, duration, loops, playsAtOnce, trails, lifetime, speed, angle, gravity, drag, size, endSize,
		startAngle, turn, startColor, endColor, glows)
};
