#include "engine/play/RestlessPlayer.h"

#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/device/App.h"
#include "engine/device/Device.h"
#include "engine/drawing/Painter.h"
#include "engine/network/Http.h"
#include "engine/play/ErrorWatch.h"
#include "engine/play/TouchPoints.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Keys.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UICamera.h"
#include "engine/values/Clock.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"

#include <deque>
#include <set>
#include <vector>

namespace {
	const float longestStandstill = 20;
	const float answerTime = 2; // that the game has to answer the last touch
	const size_t rememberedDeeds = 25;

	struct Surprise {
		std::string name;
		std::function<void()> happen;
	};
	std::vector<Surprise> surprises;

	// The names of all active nodes, as one number. It changes whenever a touch has led anywhere, but not with texts or places.
	size_t DescribeScreen() {
		std::string names;
		for (Node* root : Scenes::GetRoots()) {
			root->ForEach([&](Node* node) {
				if (node->IsActiveInTree()) {
					names += node->name + "\n";
				}
			});
		}
		return std::hash<std::string>()(names);
	}

	class Game {
	public:
		// Servers answer late, when the player is already elsewhere, and in any order; one answer in twelve never comes. In one game of
		// nine the line is good.
		Game() {
			const float longest = float(random.Range(0, 9));
			Http::SetDelays([longest, line = RandomSource(random.Next())]() mutable {
				return longest > 0 && line.Range(0, 12) == 0 ? -1 : line.Range(0.f, longest);
			});
		}
		~Game() { Http::SetDelay(0); }

		Routine Play(float seconds) {
			const double end = Time::real + seconds;
			while (Time::real < end) {
				co_await DoSomething();
				float rest = random.Value() < 0.1f ? random.Range(1.f, 4.f) : random.Range(0.02f, 0.5f);
				co_await RealSeconds(rest);
				Judge();
			}
		}

	private:
		Routine DoSomething() {
			if (InputField::GetFocused() && random.Value() < 0.5f) {
				return Write();
			}
			if (Time::real - changed > longestStandstill / 2 && random.Value() < 0.4f) {
				return Drum();
			}
			float chance = random.Value();
			if (chance < 0.6f) {
				return Touch(false);
			}
			if (chance < 0.68f) {
				return Drum();
			}
			if (chance < 0.78f) {
				return Touch(true);
			}
			if (chance < 0.84f) {
				return Swipe();
			}
			if (chance < 0.85f) {
				return PressBack(); // seldom, since the game then asks whether to leave, and a yes would end the run
			}
			return chance < 0.92f ? Leave() : BeSurprised();
		}

		void Note(const std::string& deed) {
			deeds.push_back(Format("{0:0.00} {1}", Time::real, deed));
			if (deeds.size() > rememberedDeeds) {
				deeds.pop_front();
			}
		}

		void Fail(const std::string& problem) {
			std::string message = problem;
			for (const std::string& deed : deeds) {
				message += "\n\t" + deed;
			}
			throw Error(message);
		}

		void Judge() {
			if (std::string error = errors.Get(); !error.empty()) {
				Fail("logged: " + error);
			}
			size_t now = DescribeScreen();
			if (now != screen) {
				screen = now;
				changed = Time::real;
				tried.clear();
				drummed.clear();
			} else if (Time::real - changed > longestStandstill && Time::real - triedAt > answerTime && IsAllTried()) {
				Fail("nothing leads on");
			}
		}

		// Whether everything that answers to a touch was tapped once and several times since the screen has changed. Only then there is
		// no way on.
		bool IsAllTried() const {
			for (const Node* target : TouchPoints::FindAll()) {
				if (!tried.contains(target->GetPath()) || !drummed.contains(target->GetPath())) {
					return false;
				}
			}
			return true;
		}

		// Mostly chooses something that answers to touches, sometimes any place.
		Vector2 Aim(std::string& name) {
			std::vector<Node*> targets = TouchPoints::FindAll();
			std::string covered;
			if (!targets.empty() && random.Value() < 0.9f) {
				Node* target = targets[size_t(random.Range(0, int(targets.size())))];
				name = target->GetPath();
				return TouchPoints::Find(target, covered).value_or(Vector2());
			}
			Vector2 size = UICamera::GetScreenSize();
			name = "any place";
			return {size.x * random.Value(), size.y * random.Value()};
		}

		// Taps with one finger, or with two, of which the second comes down before the first has gone.
		Routine Touch(bool withTwo) {
			std::string name;
			std::string other;
			Vector2 first = Aim(name);
			Vector2 second = Aim(other);
			Note("tap " + name + (withTwo ? " and " + other : ""));
			if (tried.insert(name).second) {
				triedAt = Time::real;
			}
			Pointer::Send(0, PointerPhase::Down, first);
			if (withTwo) {
				co_await RealSeconds(random.Range(0.f, 0.1f));
				Pointer::Send(1, PointerPhase::Down, second);
			}
			co_await RealSeconds(random.Range(0.02f, withTwo ? 0.6f : 0.12f));
			Pointer::Send(0, PointerPhase::Up, first);
			if (withTwo) {
				co_await RealSeconds(random.Range(0.f, 0.6f));
				Pointer::Send(1, PointerPhase::Up, second);
			}
		}

		// Taps many times, quicker than the game can answer. Some things want a double tap.
		Routine Drum() {
			std::string name;
			Vector2 place = Aim(name);
			int count = random.Range(2, 20);
			Note("tap " + std::to_string(count) + " times " + name);
			if (drummed.insert(name).second) {
				triedAt = Time::real;
			}
			for (int i = 0; i < count; i++) {
				Pointer::Send(0, PointerPhase::Down, place);
				co_await NextFrame();
				Pointer::Send(0, PointerPhase::Up, place);
				co_await NextFrame();
			}
		}

		Routine Swipe() {
			std::string name;
			Vector2 from = Aim(name);
			Vector2 way = {random.Range(-900.f, 900.f), random.Range(-300.f, 300.f)};
			Note("swipe " + name);
			Pointer::Send(0, PointerPhase::Down, from);
			for (int step = 1; step <= 8; step++) {
				co_await NextFrame();
				Pointer::Send(0, PointerPhase::Move, from + way * (float(step) / 8));
			}
			Pointer::Send(0, PointerPhase::Up, from + way);
		}

		// Writes nonsense into the text field, and often sends it.
		Routine Write() {
			static const std::string texts[] = {"Hi!", " ", "<size=900><color=red>", "\xF0\x9F\x8D\xA9\xF0\x9F\x8D\xA9", std::string(400, 'a'), "{[NAME]} %s \"'; --"};
			const std::string& text = texts[random.Range(0, int(std::size(texts)))];
			Note("write " + text.substr(0, 40));
			InputField::GetFocused()->Type(text);
			if (random.Value() < 0.7f) {
				co_await NextFrame();
				Keys::Send(Key::Return, true);
				co_await NextFrame();
				Keys::Send(Key::Return, false);
			}
		}

		Routine PressBack() {
			Note("press back");
			Keys::Send(Key::Escape, true);
			co_await NextFrame();
			Keys::Send(Key::Escape, false);
		}

		Routine Leave() {
			Note("leave");
			App::SetInBackground(true);
			co_await RealSeconds(random.Range(0.f, 5.f));
			float chance = random.Value();
			if (chance < 0.2f) {
				ChangeClock();
			} else if (chance < 0.4f) {
				ChangeWindow();
			}
			App::SetInBackground(false);
			Note("come back");
		}

		void ChangeClock() {
			int hours = random.Range(-1000, 1000);
			Note("set the clock " + std::to_string(hours) + " hours on");
			Clock::SetDeviceTime(Clock::Now().AddHours(hours));
		}

		// The window changes when a phone is folded, or when two apps share the screen.
		void ChangeWindow() {
			const Vector2 sizes[] = {{1920, 1080}, {2400, 1080}, {1440, 1080}, {1334, 750}, {800, 480}};
			Vector2 size = sizes[random.Range(0, int(std::size(sizes)))];
			Note(Format("make the window {0}x{1}", int(size.x), int(size.y)));
			Painter::Resize(int(size.x), int(size.y));
			Device::SetScreen(Painter::GetScreenSize());
		}

		Routine BeSurprised() {
			if (!surprises.empty()) {
				const Surprise& surprise = surprises[size_t(random.Range(0, int(surprises.size())))];
				Note(surprise.name);
				surprise.happen();
			}
			co_return;
		}

		RandomSource random{Random::Shared().Next()};
		ErrorWatch errors;
		std::deque<std::string> deeds;
		size_t screen = 0;
		double changed = Time::real;
		// What was tapped since the screen has changed: once, and several times.
		std::set<std::string> tried;
		std::set<std::string> drummed;
		double triedAt = 0; // when the last of these was tapped for the first time
	};
}

Routine RestlessPlayer::Play(float seconds) {
	Game game;
	co_await game.Play(seconds);
}

void RestlessPlayer::AddSurprise(const std::string& name, std::function<void()> surprise) {
	surprises.push_back({name, std::move(surprise)});
}
