#include "game/tools/ScreenTextMan.h"

#include "engine/ui/DevDraw.h"
#include "engine/ui/UICamera.h"
#include "game/tools/Utilities.Aids.h"

#include <cmath>
#include <utility>

namespace QuillBarrow {
	REGISTER(ScreenTextMan)

	void ScreenTextMan::AppendNewLine(const std::string& value) {
		Text += "\n" + value;
	}

	void ScreenTextMan::OnCreate() {
		Base::OnCreate();
		if (registerLogMessages && IsRegistered()) {
			subscription = ::Log::Subscribe([this](const LogMessage& message) { Hear(message); });
		}
	}

	void ScreenTextMan::OnDestroy() {
		if (subscription != 0) {
			::Log::Unsubscribe(std::exchange(subscription, 0));
		}
	}

	void ScreenTextMan::OnEnable() {
		DevDraw::onDraw.Add(this, &ScreenTextMan::Draw);
	}

	void ScreenTextMan::OnDisable() {
		DevDraw::onDraw.Remove(this, &ScreenTextMan::Draw);
	}

	// On whichever thread wrote it.
	void ScreenTextMan::Hear(const LogMessage& message) {
		if (message.kind >= LogKind::Error) {
			std::lock_guard hold(lock);
			heard.push_back(message.text + "\n" + message.stack + "\n\n");
		}
	}

	void ScreenTextMan::OnUpdate() {
		std::lock_guard hold(lock);
		for (const std::string& message : heard) {
			AppendNewLine(message);
			IsShowing = true;
		}
		heard.clear();
	}

	void ScreenTextMan::Draw() {
		if (!IsShowing) {
			return;
		}
		const Vector2 screen = UICamera::GetScreenSize();
		const float strip = screen.y * 0.05f; // of buttons, below the text
		DevDraw::Style style;
		style.size = std::floor(screen.y * 15 / 598);
		style.isCentered = false;
		bool isPortrait = screen.x < screen.y;
		Vector2 bars = isPortrait ? Vector2{screen.x * 0.05f, screen.y * 0.02f} : Vector2{screen.x * 0.02f, screen.y * 0.05f};
		DevDraw::Scroll({0, 0, screen.x, screen.y - strip}, Text, style, bars, scrollPosition);

		const float third = std::floor(screen.x / 3);
		auto isTapped = [&](int place, const char* label) { return DevDraw::Button({float(place) * third, screen.y - strip, third, strip}, label); };
		if (isTapped(0, "COPY")) {
			Utilities::SetClipboard(Text);
		}
		if (isTapped(1, "CLEAR")) {
			Text.clear();
		}
		if (isTapped(2, "X")) {
			IsShowing = false;
		}
	}
}
