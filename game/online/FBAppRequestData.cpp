#include "game/online/FBAppRequestData.h"

#include "engine/storage/Json.h"

FBAppRequestInfo FBAppRequestData::TryParseRequestInfo() const {
	FBAppRequestInfo info;
	Guard("a friend's request", [&] { info = Json::Read<FBAppRequestInfo>(data).value_or(info); });
	return info;
}
