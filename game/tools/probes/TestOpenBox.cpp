#include "game/tools/probes/TestOpenBox.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/values/Bezier.h"

REGISTER(TestOpenBox)

void TestOpenBox::OnStart() {
	routeToGo = 0;
	tParam = 0;
	isStartAllowed = true;
}

void TestOpenBox::OnUpdate() {
	if (isStartAllowed) {
		StartRoutine(GoByTheRoute(routeToGo));
	}
}

Routine TestOpenBox::GoByTheRoute(int routeNumber) {
	isStartAllowed = false;
	Vector2 points[4];
	for (size_t i = 0; i < 4; i++) {
		Vector3 place = routes.at(size_t(routeNumber))->GetChild(i)->GetPosition();
		points[i] = {place.x, place.y};
	}
	while (tParam < 1) {
		tParam += Time::delta * speedModifier;
		objPosition = Bezier::Bezier3(points[0], points[1], points[2], points[3], tParam);
		node->SetPosition({objPosition.x, objPosition.y, 0});
		co_await EndOfFrame();
	}
	Log::Info("=======> move done!");
}

void TestOpenBox::RunReset() {
	routeToGo = routeToGo + 1 < int(routes.size()) ? routeToGo + 1 : 0;
	tParam = 0;
	isStartAllowed = true;
}
