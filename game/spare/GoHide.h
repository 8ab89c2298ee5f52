#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/core/EnumNames.h"
#include "engine/values/Vector.h"
#include "game/ui/effects/Glissa.h"

enum class GoHideNavigation { None, Right, Left, Up, Down };
ENUM_NAMES(GoHideNavigation, "none", "right", "left", "up", "down")

namespace MapSupporter {
	// Slides its object a little off its place, and back. Objects have tags, so that all of a kind go at once:
	//
	//	GoHide::GoAll("hud", true);
	class GoHide : public Component {
	public:
		using Navigation = GoHideNavigation;

		// Moves all objects whose tags contain the text. They hide at once, and the delay is for onDone; or they come back after it.
		static void GoAll(const std::string& tag, bool isHide, float delay = 0, Action<> onDone = {});
		void Go(bool isHide);

		bool IsHiding = false;
		Vector3 OriginalPos; // in the world, when it was last hidden

	protected:
		void OnEnable() override;
		void OnDisable() override;

	private:
		float hideDistance = 216;
		float hideTime = 0.2f;
		Navigation defaultNavigation = Navigation::None;
		std::string theTags; // "hud,top"
		GlissaDescr lean;

		COMPONENT(GoHide, Component, hideDistance, hideTime, defaultNavigation, theTags)
	};
}
