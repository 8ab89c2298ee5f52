#pragma once

#include "engine/values/DateTime.h"
#include "game/foundation/SingletonPersistentStatic.h"

namespace QuillBarrow {
	// Asks a server again and again whether the network works, and warns the player while it doesn't. A scene must hold it.
	// InternetManager tells whether the game's own servers can be reached.
	class NetMan : public SingletonPersistentStatic<NetMan> {
	public:
		// Whether the first answer, or the first failure, has come. Before that, IsOnlinee and AvgRequestTimee raise an Error.
		static bool IsReady() { return isReady; }
		static bool IsOnlinee();
		static void SetIsOnlinee(bool isOnline);
		static bool IsOfflinee() { return !IsOnlinee(); }
		// Seconds from question to answer.
		static double AvgRequestTimee();
		// The server's date in the first answer that had one.
		static DateTime Datee() { return datee; }

	protected:
		void OnCreate() override;
		void OnStart() override;

	private:
		Routine Probe();
		void TakeDate(const std::string& header);
		void DrawWarning();

		float interval = 1; // seconds from one question to the next, at least
		std::string host;   // the address; without one nothing is asked
		bool warningWhenOffline = true;

		static inline bool isReady = false;
		static inline bool isOnline = false;
		static inline DateTime datee;
		static inline int totalRequest = 0;
		static inline double totalResponseTime = 0;

		COMPONENT(NetMan, SingletonPersistentStatic<NetMan>, interval, host, warningWhenOffline)
	};
}
