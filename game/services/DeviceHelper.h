#pragma once

// What features must know of the device that they run on.
class DeviceHelper {
public:
	// It has 2 GB or less.
	static bool IsLowDeviceRam();

	// --- nothing calls these yet ---
	// Writes into the log which build is installed. Always 0.
	static int GetBuildCode();
};
