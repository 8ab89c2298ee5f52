#pragma once

namespace QuillBarrow {
	// An option that may be left unset. Files hold its number.
	enum class BOOL_EXTRA : int { USELESS, TRUE, FALSE };
}
