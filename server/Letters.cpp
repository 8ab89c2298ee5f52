#include "server/Letters.h"

#include "server/GameServer.h"
#include "server/Players.h"

using namespace Server;

REGISTER_SCHEMA(letters,
	"CREATE TABLE letters (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, letter INTEGER NOT NULL, PRIMARY KEY (player, letter)) WITHOUT ROWID")

namespace {
	constexpr double LETTER_DAY = 24 * 3600;

	struct Words {
		const char* english;
		const char* spanish;
	};
	struct Letter {
		int day; // so many after the player began
		int type; // the number of the game's kind of mail
		Words title;
		Words content;
		const char* gift;
		double lasts = 0; // seconds for its gift; 0: for ever
		bool isForGuests = false; // only for who has no account
	};
	const Letter letters[] = {
		{0, 1, {"Welcome!", "¡Te damos la bienvenida!"},
			{"How nice that you're here! Something for your first days: spend it well.\n\nYour Tilly", "¡Qué bien que estés aquí! Algo para tus primeros días: úsalo bien.\n\nTu Tilly"},
			R"([{"type":0,"quantity":100,"resId":-1},{"type":1,"quantity":2}])"},
		{3, 1, {"For a busy day", "Para un día ajetreado"},
			{"Too many guests at once? With Quick cooking, food is ready much sooner. The gift waits for three days.\n\nYour Tilly",
				"¿Demasiados clientes? Con Cocina rápida la comida está lista mucho antes. El regalo te espera tres días.\n\nTu Tilly"},
			R"([{"type":4,"quantity":1}])", 3 * LETTER_DAY},
		{7, 2, {"Take your restaurants along", "Llévate tus restaurantes"},
			{"Connect an account in the settings, and your restaurants follow you to another phone.\n\nYour Tilly",
				"Conecta una cuenta en los ajustes y tus restaurantes te seguirán a otro teléfono.\n\nTu Tilly"}, "", 0, true},
	};
}

void Letters::Deliver(Call& call) {
	const std::string began = call.database.Row("SELECT began FROM players WHERE id = ?", {call.player})["began"].Text();
	int number = 0;
	for (const Letter& letter : letters) {
		number++;
		const std::string due = call.now.AddSeconds(-letter.day * LETTER_DAY).ToText("yyyy/MM/dd");
		if (began.empty() || began > due || (letter.isForGuests && Players::HasAccount(call, call.player))
			|| call.database.Row("SELECT 1 AS found FROM letters WHERE player = ? AND letter = ?", {call.player, number}).IsObject()) {
			continue;
		}
		auto choose = [&](const Words& words) { return Players::Choose(call, call.player, words.english, words.spanish); };
		call.database.Run("INSERT INTO letters VALUES (?, ?)", {call.player, number});
		call.database.Run("INSERT INTO mails (player, email_type, title, content, sent_by, time_send, expire_time, gift) VALUES (?, ?, ?, ?, 'Tilly', ?, ?, ?)",
			{call.player, letter.type, choose(letter.title), choose(letter.content), call.Time(), letter.lasts > 0 ? call.Time(letter.lasts) : "", letter.gift});
	}
}
