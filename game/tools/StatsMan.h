#pragma once

#include "engine/core/Component.h"
#include "engine/values/Rect.h"

namespace QuillBarrow {
	// Shows developers how fast the game draws, and what memory it takes.
	class StatsMan : public Component {
	public:
		float updateInterval = 1; // seconds of real time
		Rect rect = {0, 70, 400, 130};
		bool showStats = true;

		const std::string& GetText() const { return gui; }

	protected:
		void OnEnable() override;
		void OnStart() override;
		void OnUpdate() override;
		void OnDisable() override;

	private:
		void Draw();

		double lastInterval = 0;
		int frames = 0;
		float framesavtick = 0; // how often it was counted, and the sum of all results
		float framesav = 0;
		std::string gui;

		COMPONENT(StatsMan, Component, updateInterval, showStats)
	};

	// What only testers shall see: on a developer's own device its object goes.
	class RemoveStats : public Component {
	protected:
		void OnStart() override;

		COMPONENT(RemoveStats, Component)
	};
}
