#pragma once

// What the small loading indicator does besides turning.
struct LoadingParams {
	bool hideMapBtn = true; // the map's buttons make room for it
};
