#pragma once

#include "engine/core/Log.h"
#include "engine/values/Vector.h"
#include "game/foundation/SingletonPersistentStatic.h"

#include <mutex>

namespace QuillBarrow {
	// Shows developers on a phone what went wrong, over everything else: errors open it by themselves.
	//
	//	ScreenTextMan::AppendNewLine("the bridge is up");
	//	ScreenTextMan::IsShowing = true;
	class ScreenTextMan : public SingletonPersistentStatic<ScreenTextMan> {
	public:
		static inline std::string Text;
		static inline bool IsShowing = false;
		static void AppendNewLine(const std::string& value);

		bool registerLogMessages = false; // errors of the log come here

	protected:
		void OnCreate() override;
		void OnEnable() override;
		void OnUpdate() override;
		void OnDisable() override;
		void OnDestroy() override;

	private:
		void Hear(const LogMessage& message);
		void Draw();

		int subscription = 0; // to the log; 0: none
		std::mutex lock; // for what other threads have written
		std::vector<std::string> heard;
		Vector2 scrollPosition;

		COMPONENT(ScreenTextMan, SingletonPersistentStatic<ScreenTextMan>, registerLogMessages)
	};
}
