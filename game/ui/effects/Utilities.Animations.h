#pragma once

#include "engine/core/Action.h"
#include "engine/core/Routine.h"
#include "engine/values/Color.h"
#include "engine/values/Vector.h"
#include "game/ui/effects/Glissa.h"

#include <string>
#include <vector>

class Image;

// Short effects for things on the screen. Those that return a Routine belong to whoever starts them.
namespace QuillBarrow::Utilities {
	// Shrinks to that percentage and comes back: the answer to a finger.
	void PressEffect(Node* go, bool skipIfTweening = true, int scalePercent = 80, float time = 0.05f);
	// Grows by that factor and comes back.
	GlissaDescr GlissaPunch(Node* go, float multi, float time);
	// Grows out of nothing or shrinks to nothing; it stays active. A scale of 0 means its own.
	void ActiveAnimation(Node* go, bool active, Action<> onComplete = {}, Vector3 activeScale = {}, float time = 0.2f);

	// --- nothing calls these yet ---
	// Fades an image. A `from` below 0 means the alpha that it has.
	GlissaDescr GlissaAlpla(Image* image, float from, float to, float time);
	// Fades in and then grows to full size, or shrinks a little before it is hidden.
	void ActiveAnimation2(Node* go, bool active, Action<> onComplete = {}, Vector3 activeScale = {}, float time = 0.2f);

	// A shared wait for routines that work once a second.
	inline const Wait WAIT_FOR_ONE_SECOND = Seconds(1);

	// Blinks, and ends visible. For an image only its picture blinks.
	Routine Twinkle_CRT(Ref<Node> target, float interval = 0.05f, int times = 5);
	Routine Twinkle_CRT(Ref<Image> target, float interval = 0.05f, int times = 5);
	// From one colour to the next, for ever.
	Routine LerpColors_CRT(std::vector<Color> colors, float lerpStep, float stepTime, Action<Color> callback);
	// Turns the object by so many degrees in each frame. These steps must lead exactly to the angle.
	Routine RotateToZ_CRT(Ref<Node> transform, int to, int step, Action<> done);
	// Turns the object left and right, less each time.
	Routine RotateNewsEffect_CRT(Ref<Node> transform, int startAngle, int step, int dec, Action<> done);
	// A letter after the other: tells the text so far.
	Routine WriteText_CRT(std::string content, float stepTime, Action<std::string> onUpdate);
	// Moves the object along a curve that bends towards the point in the middle.
	Routine ArcWorldMove_CRT(Ref<Node> go, Vector3 mid, Vector3 end, float speedScale = 1, Action<> onFinish = {});
}
