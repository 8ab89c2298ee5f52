#include "engine/core/Loop.h"
#include "engine/core/Time.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/SkeletonView.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Particles.h"
#include "engine/values/Format.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

namespace {
	// Counts the calls of each of its steps.
	class Busy : public Component {
		COMPONENT(Busy, Component)
	public:
		int starts = 0;
		int updates = 0;
		int physicsSteps = 0;
		int counted = 0;
		int calls = 0;

		Routine Count(Wait pause) {
			while (true) {
				co_await pause;
				counted++;
			}
		}
		std::string Describe() const { return Format("{0} {1} {2} {3} {4}", starts, updates, physicsSteps, counted, calls); }

	protected:
		void OnStart() override { starts++; }
		void OnUpdate() override { updates++; }
		void OnPhysicsStep() override { physicsSteps++; }
	};
	REGISTER(Busy)

	class HoldTest : public testing::Test {
	protected:
		void Frames(int count) {
			for (int i = 0; i < count; i++) {
				Loop::Step(0.1);
			}
		}

		TestScreen screen;
	};
}

// Of two equal trees one is held for a while. Afterwards everything in it must be behind the other by exactly that time.
TEST_F(HoldTest, AHeldTreeGoesOnExactlyWhereItWas) {
	struct Tree {
		Node* top;
		Node* moved;
		Busy* busy;

		std::string Look() const {
			return Format("{0} at {1} scale {2} turn {3} ", busy->Describe(), moved->GetPosition().x, moved->GetLocalScale().x, moved->GetLocalRotation().z);
		}
	};
	auto make = [&](const char* name) {
		Node* top = Node::Create(name);
		Node* moved = Node::Create("moved", Node::Create("between", top));
		Busy* busy = moved->Add<Busy>();
		busy->StartRoutine(busy->Count(Seconds(0.25)));
		busy->StartRoutine(busy->Count(RealSeconds(0.35)));
		busy->StartRoutine(busy->Count(PhysicsStep()));
		busy->StartRoutine(busy->Count(EndOfFrame()));
		busy->StartRoutine(busy->Count(Until([] { return true; })));
		Tween::MoveX(moved, 100, 3).SetRealTime();
		Sequence::Create().Append(Tween::Scale(moved, 3, 1)).Append(Tween::Scale(moved, 1, 2));
		Tween::Value(0, 90, 3, {busy, [moved](float angle) { moved->SetLocalRotation({0, 0, angle}); }});
		Tween::DelayedCall(0.3f, {busy, [busy] { busy->calls++; }}).SetLoops(-1);
		return Tree{top, moved, busy};
	};
	Tree free = make("free");
	Tree held = make("held");
	Frames(7);
	EXPECT_EQ(free.Look(), held.Look());
	std::string before = held.Look();
	held.top->SetHeld(true);
	EXPECT_TRUE(held.moved->IsHeldInTree());
	Frames(12);
	EXPECT_EQ(held.Look(), before);
	std::string ahead = free.Look();
	EXPECT_NE(ahead, before);
	held.top->SetHeld(false);
	Frames(12);
	EXPECT_EQ(held.Look(), ahead);
}

TEST_F(HoldTest, WhatComesBelowIsHeldToo) {
	Node* top = Node::Create("top");
	Node* inner = Node::Create("inner", top);
	top->SetHeld(true);
	inner->SetHeld(true);
	Busy* made = Node::Create("made", inner)->Add<Busy>();
	Busy* moved = Node::Create("moved")->Add<Busy>();
	Busy* copied = made->node->Clone(inner)->Get<Busy>();
	moved->node->SetParent(inner);
	Frames(3);
	for (Busy* each : {made, moved, copied}) {
		EXPECT_EQ(each->Describe(), "1 0 0 0 0") << "it is ready, but waits";
	}
	made->node->SetParent(nullptr);
	top->SetHeld(false);
	EXPECT_TRUE(moved->node->IsHeldInTree()) << "there is another one above";
	Frames(1);
	EXPECT_EQ(made->updates, 1);
	EXPECT_EQ(moved->updates, 0);
	inner->SetHeld(false);
	Frames(1);
	EXPECT_EQ(moved->updates, 1);
}

TEST_F(HoldTest, SparksWait) {
	auto* particles = screen.Make("burst +Particles burst=5 rate=0 duration=0.2 loops=false lifetime=0.5,0.5\n")->Get<Particles>();
	particles->node->GetParent()->SetHeld(true);
	screen.Step(60);
	EXPECT_TRUE(particles->IsPlaying());
	particles->node->GetParent()->SetHeld(false);
	screen.Step(60);
	EXPECT_FALSE(particles->IsPlaying());
}
