#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

// What the server may change about the way the game talks with it. The file "utc_config.json" sets addresses and times, the
// remote key "api_config" what analytics hears about calls.
struct APIServerCfg {
	std::string api_url;        // empty: the build's own
	std::string api_socket_url;
	std::string api_get_country; // where to ask for the country
	int api_schedule_time = 3;   // seconds from one look at the cloud save to the next
	int api_timeout_request = 5; // for each call
	std::vector<float> api_retry_time; // seconds before the first, second... retry of a login or push; the last one repeats
	// With several servers, each start takes one of them.
	std::vector<std::string> api_url_list;
	std::vector<std::string> api_socket_url_list;

	int enable_tracking_api = 0;
	// What is reported, by command, event, the answer's status and the code of a failure. An empty list means all.
	std::vector<std::string> tracking_api_urls;
	std::vector<std::string> tracking_api_events;
	std::vector<std::string> tracking_api_success_filter_status;
	std::vector<int> tracking_api_error_codes;

	RECORD(api_url, api_socket_url, api_get_country, api_schedule_time, api_timeout_request, api_retry_time, api_url_list,
		api_socket_url_list, enable_tracking_api, tracking_api_urls, tracking_api_events, tracking_api_success_filter_status,
		tracking_api_error_codes)
};
