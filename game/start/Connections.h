#pragma once

// Lets lower rooms reach higher ones: what happens when a popup opens over the map, and what scripts can ask for.
// Main calls it before the first scene.
void ConnectRooms();
