#pragma once

// Which look a reward chest has.
enum class ChestType : int { Normal, Special };
