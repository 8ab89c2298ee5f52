#include "game/tour/WorldTourCommands.h"

REGISTER_RESULT(APIWorldTourGetAllResult, "world_tour_get_all")
REGISTER_RESULT(APIWorldTourGetRewardResult, "world_tour_get_reward")
REGISTER_RESULT(APIWorldTourDataGetInfoResult, "world_tour_data_get_info")

APIWorldTourGetAll::APIWorldTourGetAll() : APIBase("world_tour_get_all") {
	isQuestion = true;
	AddUserInfoParams();
}

void APIWorldTourGetAllResult::Read(const Json&) {
	if (dataResponse.Size() > 0) {
		WorldTourData filled;
		Fill(filled, dataResponse);
		config = std::make_shared<WorldTourData>(std::move(filled));
	}
}

APIWorldTourGetReward::APIWorldTourGetReward() : APIBase("world_tour_get_reward") {
	isQuestion = true;
	AddUserInfoParams();
}

void APIWorldTourGetRewardResult::Read(const Json&) {
	if (dataJArray.IsList()) {
		std::vector<WorldTourRewardData> filled;
		Fill(filled, dataJArray);
		config = std::make_shared<std::vector<WorldTourRewardData>>(std::move(filled));
	}
}

APIWorldTourDataGetInfo::APIWorldTourDataGetInfo(int event_id) : APIBase("world_tour_data_get_info") {
	isQuestion = true;
	AddUserInfoParams();
	AddField("event_id", event_id);
}

static std::string ReadObject(const Json& player, const char* name) {
	return player[name].Size() > 0 ? player[name].ToText() : "";
}

void APIWorldTourDataGetInfoResult::Read(const Json&) {
	world_tour_data_i = ReadObject(dataResponse, "world_tour_data_i");
	world_tour_data_f = ReadObject(dataResponse, "world_tour_data_f");
	world_tour_data_s = ReadObject(dataResponse, "world_tour_data_s");
	rest_data = ReadObject(dataResponse, "data");
}

APIWorldTourPushData::APIWorldTourPushData(int event_id, const std::string& rest_data, const std::string& progress_i, const std::string& progress_f,
	const std::string& progress_s, bool forceUpdate) : APIBase("world_tour_data_sync") {
	AddUserInfoParams();
	AddField("event_id", event_id);
	AddField("data_text", rest_data);
	AddField("data_text_i", progress_i);
	AddField("data_text_f", progress_f);
	AddField("data_text_s", progress_s);
	AddField("is_force_update", forceUpdate ? "1" : "0");
}
