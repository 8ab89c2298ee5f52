#pragma once

#include "game/foundation/SingletonPersistent.h"

// Sends the weekly event's scores again that couldn't be sent: 10 s after the start, after each failure, and after a logout, since
// the next player may have some waiting.
class APIScheduleBehavior : public SingletonPersistent<APIScheduleBehavior> {
public:
	static void SendLater();
	// Plans the next try in 10 s, in place of one that is planned already.
	void StartScheduleHighScoreEventSend();
	void HighScoreEventRetrySend();

protected:
	void OnStart() override;

private:
	Routine RetryLater();

	RoutineHandle retry;

	COMPONENT(APIScheduleBehavior, SingletonPersistent<APIScheduleBehavior>)
};
