#pragma once

// What may reach the game at any moment, for players who try to upset it. Connected at start-up.
void AddSurprises();
