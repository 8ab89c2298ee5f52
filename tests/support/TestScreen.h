#pragma once

#include "engine/core/Loop.h"
#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRenderer.h"

#include <stdexcept>
#include <string>

// A canvas with a finger, for tests of widgets. Frames take a sixtieth of a second; nothing is drawn.
class TestScreen {
public:
	TestScreen() {
		Loop::Connect(Loop::Input, Pointer::Step);
		Loop::Connect(Loop::Draw, UIRenderer::Draw);
		canvas = Node::Create("canvas");
		canvas->Add<Canvas>();
		canvas->Add<Raycaster>();
		Canvas::FitAll();
	}
	~TestScreen() {
		Pointer::CancelAll();
		Pointer::Send(0, PointerPhase::Up, finger);
		Pointer::Step();
		Scenes::Clear();
		Loop::Connect(Loop::Input, nullptr);
		Loop::Connect(Loop::Draw, nullptr);
	}
	TestScreen(const TestScreen&) = delete;
	TestScreen& operator=(const TestScreen&) = delete;

	// From the text of a template.
	Node* Make(const std::string& text) {
		size_t problems = Template::GetProblems().size();
		Node* original = Template::Read(text, "test");
		if (!original || Template::GetProblems().size() != problems) {
			throw std::runtime_error("the test's template is wrong");
		}
		Node* node = original->Clone(canvas);
		Template::Discard(original);
		return node;
	}

	void Step(int frames = 1) {
		for (int i = 0; i < frames; i++) {
			Loop::Step(1 / 60.0);
		}
	}

	// Positions are units of the canvas, from its middle. Each takes a frame.
	void Press(Vector2 position) { Send(PointerPhase::Down, position); }
	void Move(Vector2 position) { Send(PointerPhase::Move, position); }
	void Lift() { Send(PointerPhase::Up, finger); }
	void Tap(Vector2 position) {
		Press(position);
		Lift();
	}
	// Evenly, and without letting go.
	void Drag(Vector2 from, Vector2 to, int frames) {
		Press(from);
		for (int i = 1; i <= frames; i++) {
			Move(from + (to - from) * (float(i) / frames));
		}
	}

	Node* canvas;

private:
	void Send(PointerPhase phase, Vector2 position) {
		finger = position;
		Pointer::Send(0, phase, UICamera::ToScreen(position));
		Step();
	}

	Vector2 finger;
};
