#pragma once

// A store as the first version of the server wrote it, with something in each table.
constexpr const char* FIRST_STORE = R"(
CREATE TABLE schemas (feature TEXT PRIMARY KEY, steps INTEGER NOT NULL) WITHOUT ROWID;
CREATE TABLE scores (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, contest INTEGER NOT NULL, list INTEGER NOT NULL, score INTEGER NOT
	NULL, time TEXT NOT NULL, PRIMARY KEY (player, contest, list)) WITHOUT ROWID;
CREATE INDEX scores_by_rank ON scores (contest, list, score DESC, time);
CREATE TABLE entries (id INTEGER PRIMARY KEY AUTOINCREMENT, team INTEGER NOT NULL, player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, kind
	INTEGER NOT NULL, text TEXT NOT NULL, object INTEGER NOT NULL, sticker INTEGER NOT NULL, sticker_kind INTEGER NOT NULL, time TEXT NOT NULL, ends TEXT
	NOT NULL);
CREATE INDEX entries_by_team ON entries (team);
CREATE INDEX entries_by_player ON entries (player);
CREATE TABLE helps (entry INTEGER NOT NULL REFERENCES entries ON DELETE CASCADE, player INTEGER NOT NULL, device TEXT NOT NULL DEFAULT '', PRIMARY KEY
	(entry, player)) WITHOUT ROWID;
CREATE TABLE waits (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, kind INTEGER NOT NULL, ends TEXT NOT NULL, PRIMARY KEY (player,
	kind)) WITHOUT ROWID;
CREATE VIEW message_data AS SELECT e.id AS request_id, e.team AS team_id, e.text AS msg, e.player AS user_id, p.name AS fullname, p.avatar_id,
	p.avatar_url, e.object AS object_type, e.kind AS request_type, e.sticker AS sticker_id, e.sticker_kind AS sticker_cate, e.time AS time_request, e.ends
	AS time_expired, (SELECT COUNT(*) FROM helps WHERE entry = e.id) AS accepted_number, (SELECT json_group_array(CAST(player AS TEXT)) FROM helps WHERE
	entry = e.id) AS accepted_users, CASE WHEN e.kind = 8 THEN json_object('rest_id', e.object) ELSE '' END AS dataExt FROM entries e JOIN players p ON
	p.id = e.player;
CREATE TABLE rivals (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, competition INTEGER NOT NULL, restaurant INTEGER NOT NULL DEFAULT
	0, score INTEGER NOT NULL DEFAULT 0, has_joined INTEGER NOT NULL DEFAULT 0, has_claimed INTEGER NOT NULL DEFAULT 0, join_device TEXT NOT NULL DEFAULT
	'', claim_device TEXT NOT NULL DEFAULT '', PRIMARY KEY (player, competition)) WITHOUT ROWID;
CREATE TABLE champions (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, month INTEGER NOT NULL, PRIMARY KEY (player, month)) WITHOUT
	ROWID;
CREATE TABLE gift_codes (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, is_claimed INTEGER NOT NULL DEFAULT 0, ask TEXT NOT NULL
	DEFAULT '');
CREATE TABLE mails (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER REFERENCES players ON DELETE CASCADE, email_type INTEGER NOT NULL, title TEXT
	NOT NULL, content TEXT NOT NULL, sent_by TEXT NOT NULL, time_send TEXT NOT NULL, expire_time TEXT NOT NULL DEFAULT '', gift TEXT NOT NULL DEFAULT '',
	tracking_location TEXT NOT NULL DEFAULT '', data_ext TEXT NOT NULL DEFAULT '');
CREATE INDEX mails_by_player ON mails (player);
CREATE TABLE mail_marks (mail INTEGER NOT NULL, player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, is_read INTEGER NOT NULL DEFAULT 0,
	is_claimed INTEGER NOT NULL DEFAULT 0, device TEXT NOT NULL DEFAULT '', PRIMARY KEY (player, mail)) WITHOUT ROWID;
CREATE TABLE invite_links (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, link TEXT NOT NULL);
CREATE TABLE invited (friend INTEGER PRIMARY KEY, inviter INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, place INTEGER NOT NULL, device TEXT
	NOT NULL DEFAULT '');
CREATE INDEX invited_by ON invited (inviter);
CREATE TABLE typed_codes (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, inviter INTEGER NOT NULL, typed TEXT NOT NULL, device TEXT
	NOT NULL);
CREATE TABLE letters (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, letter INTEGER NOT NULL, PRIMARY KEY (player, letter)) WITHOUT
	ROWID;
CREATE TABLE openings (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, restaurant INTEGER NOT NULL, PRIMARY KEY (player, restaurant))
	WITHOUT ROWID;
CREATE TABLE players (id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, avatar_id INTEGER NOT NULL DEFAULT 0, avatar_url TEXT NOT NULL DEFAULT
	'', language TEXT NOT NULL DEFAULT '', ref_code TEXT NOT NULL UNIQUE, user_type TEXT NOT NULL DEFAULT '', segment TEXT NOT NULL DEFAULT '', is_banned
	INTEGER NOT NULL DEFAULT 0, began TEXT NOT NULL DEFAULT '', regular INTEGER NOT NULL DEFAULT 0, stars INTEGER NOT NULL DEFAULT 0, start_version TEXT
	NOT NULL DEFAULT '');
CREATE TABLE devices (id TEXT PRIMARY KEY, player INTEGER NOT NULL DEFAULT 0, name TEXT NOT NULL DEFAULT '') WITHOUT ROWID;
CREATE TABLE accounts (type INTEGER NOT NULL, id TEXT NOT NULL, player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, proof TEXT NOT NULL,
	told TEXT NOT NULL DEFAULT '', PRIMARY KEY (type, id)) WITHOUT ROWID;
CREATE INDEX accounts_by_player ON accounts (player);
CREATE INDEX regulars ON players (regular) WHERE regular > 0;
CREATE TABLE deleted_players (id INTEGER PRIMARY KEY, ref_code TEXT NOT NULL DEFAULT '');
CREATE TABLE popup_claims (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, code TEXT NOT NULL, device TEXT NOT NULL, PRIMARY KEY
	(player, code)) WITHOUT ROWID;
CREATE TABLE reports (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, report TEXT NOT NULL, time TEXT NOT NULL, PRIMARY KEY (player,
	report)) WITHOUT ROWID;
CREATE TABLE counted_scores (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, id TEXT NOT NULL, time TEXT NOT NULL, PRIMARY KEY (player,
	id)) WITHOUT ROWID;
CREATE TABLE saves (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, device TEXT NOT NULL, time TEXT NOT NULL, is_changed INTEGER NOT
	NULL DEFAULT 0, told TEXT NOT NULL DEFAULT '', seen TEXT NOT NULL DEFAULT '', count INTEGER NOT NULL DEFAULT 0, set_time TEXT NOT NULL DEFAULT '');
CREATE TABLE documents (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, name TEXT NOT NULL, text TEXT NOT NULL, PRIMARY KEY (player,
	name));
CREATE TRIGGER new_stars AFTER INSERT ON documents WHEN new.name = 'cr_i' AND json_valid(new.text) BEGIN UPDATE players SET stars =
	IFNULL(MIN(MAX(CAST(json_extract(new.text, '$.total_stars') AS INTEGER), 0), 1000000), 0) WHERE id = new.player; END;
CREATE TRIGGER changed_stars AFTER UPDATE ON documents WHEN new.name = 'cr_i' AND json_valid(new.text) BEGIN UPDATE players SET stars =
	IFNULL(MIN(MAX(CAST(json_extract(new.text, '$.total_stars') AS INTEGER), 0), 1000000), 0) WHERE id = new.player; END;
CREATE VIEW marked_letters AS SELECT d.player, m.id AS mail FROM documents d JOIN mails m ON m.player = d.player OR m.player IS NULL WHERE d.name =
	'common_i' AND email_type IN (3, 4) AND json_valid(text) AND json_extract(text, '$.forced_mail_' || m.id) = 1;
CREATE TABLE set_letters (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, mail INTEGER NOT NULL, PRIMARY KEY (player, mail)) WITHOUT
	ROWID;
CREATE TABLE friends (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, account TEXT NOT NULL, PRIMARY KEY (player, account)) WITHOUT
	ROWID;
CREATE VIEW friend_data AS SELECT mine.player, theirs.player AS friend, theirs.id AS account FROM friends mine JOIN accounts theirs ON theirs.type = 1
	AND theirs.id = mine.account JOIN accounts me ON me.type = 1 AND me.player = mine.player JOIN friends back ON back.player = theirs.player AND
	back.account = me.id WHERE theirs.player <> mine.player;
CREATE TABLE quests (id INTEGER PRIMARY KEY, teams TEXT);
CREATE TABLE quest_gifts (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, quest INTEGER NOT NULL, team INTEGER NOT NULL, device TEXT,
	PRIMARY KEY (player, quest)) WITHOUT ROWID;
CREATE TABLE teams (id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, avatar_id INTEGER NOT NULL, type INTEGER NOT NULL, description TEXT NOT
	NULL, require_star INTEGER NOT NULL, owner_id INTEGER NOT NULL, score INTEGER NOT NULL DEFAULT 0, league_id INTEGER NOT NULL DEFAULT 0);
CREATE TABLE members (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, team INTEGER NOT NULL, role INTEGER NOT NULL DEFAULT 0, joined
	TEXT NOT NULL, heart_point INTEGER NOT NULL DEFAULT 0, boost_point INTEGER NOT NULL DEFAULT 0, coin_point INTEGER NOT NULL DEFAULT 0,
	last_entry_before INTEGER NOT NULL DEFAULT 0);
CREATE INDEX members_by_team ON members (team);
CREATE VIEW member_data AS SELECT p.id, p.name, p.stars AS star, p.avatar_id, p.avatar_url, p.id IS t.owner_id AS leader, m.role AS member_role,
	m.team AS team_id, m.heart_point, m.boost_point, m.coin_point FROM players p LEFT JOIN members m ON m.player = p.id LEFT JOIN teams t ON t.id = m.team;
CREATE VIEW team_data AS SELECT t.id, t.name, t.avatar_id, t.type, t.description, t.require_star, t.owner_id, t.league_id, COUNT(*) AS member,
	SUM(p.stars) AS score, SUM(m.heart_point) AS total_help_heart, SUM(m.boost_point) AS total_help_boost, SUM(m.coin_point) AS total_help_coin FROM teams
	t JOIN members m ON m.team = t.id JOIN players p ON p.id = m.player GROUP BY t.id;
CREATE TABLE invitations (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, team INTEGER NOT NULL REFERENCES teams ON DELETE CASCADE, msg
	TEXT NOT NULL, PRIMARY KEY (player, team)) WITHOUT ROWID;
CREATE INDEX invitations_by_team ON invitations (team);
CREATE TABLE regular_teams (team INTEGER PRIMARY KEY REFERENCES teams, number INTEGER NOT NULL);
CREATE TABLE tokens (id TEXT PRIMARY KEY, player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, device TEXT NOT NULL, is_refresh INTEGER NOT
	NULL, ends TEXT NOT NULL) WITHOUT ROWID;
CREATE INDEX tokens_by_player ON tokens (player, device);
CREATE TABLE weekly_sessions (device TEXT NOT NULL, event INTEGER NOT NULL, session INTEGER NOT NULL, PRIMARY KEY (device, event, session)) WITHOUT
	ROWID;
CREATE TABLE weekly_ends (event INTEGER NOT NULL, restaurant INTEGER NOT NULL, teams TEXT NOT NULL, PRIMARY KEY (event, restaurant)) WITHOUT ROWID;
CREATE TABLE weekly_members (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, event INTEGER NOT NULL, team INTEGER NOT NULL, PRIMARY KEY
	(player, event)) WITHOUT ROWID;
CREATE TABLE weekly_prizes (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, last_event INTEGER NOT NULL);
CREATE TABLE weekly_gifts (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, event INTEGER NOT NULL, PRIMARY KEY (player, event)) WITHOUT
	ROWID;
CREATE TABLE tours (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, event INTEGER NOT NULL, name TEXT NOT NULL, text TEXT NOT NULL,
	PRIMARY KEY (player, event, name)) WITHOUT ROWID;
CREATE TRIGGER schemas_only_grow BEFORE INSERT ON schemas WHEN NEW.steps < (SELECT steps FROM schemas WHERE feature = NEW.feature) BEGIN SELECT
	RAISE(ABORT, 'a newer version has changed it'); END;
INSERT INTO schemas VALUES ('players', 14), ('teams', 16);
INSERT INTO scores VALUES (10, 2026061, 0, 70, '2026/06/16 12:00:04'), (10, 20260615, 10, 340, '2026/06/16 12:00:04'), (11, 20260616, 0, 5,
	'2026/06/16 12:00:04');
INSERT INTO entries VALUES (3, 4, 10, -1, 'Hello, cooks!', 0, 0, 0, '2026/06/16 12:00:18', ''), (5, 4, 10, 0, '', 0, 0, 0, '2026/06/16 12:01:33',
	'2026/06/16 16:01:33');
INSERT INTO helps VALUES (5, 11, '');
INSERT INTO waits VALUES (10, 0, '2026/06/16 16:01:33');
INSERT INTO rivals VALUES (10, 2026061, 4, 70, 1, 0, '275a2b', '');
INSERT INTO champions VALUES (9, 202606);
INSERT INTO gift_codes VALUES (10, 1, '17');
INSERT INTO mails VALUES (203774401, 10, 1, 'Welcome!', 'How nice that you''re here!', 'Tilly', '2026/06/16 12:00:04', '',
	'[{"type":1,"quantity":2}]', '', '');
INSERT INTO mail_marks VALUES (203774401, 10, 1, 1, '275a2b');
INSERT INTO invite_links VALUES (10, 'https://example.com/05B53E18');
INSERT INTO invited VALUES (11, 10, 1, '275a2b');
INSERT INTO typed_codes VALUES (11, 10, '05B53E18', 'eff52e');
INSERT INTO letters VALUES (10, 1);
INSERT INTO openings VALUES (10, 2);
INSERT INTO players VALUES (1, 'Mina', 1, '', '', 'MINA', '', '', 0, '', 1, 20, ''), (2, 'Kofi', 2, '', '', 'KOFI', '', '', 0, '', 2, 40, ''), (3,
	'Rosa', 3, '', '', 'ROSA', '', '', 0, '', 3, 60, ''), (4, 'Bruno', 4, '', '', 'BRUNO', '', '', 0, '', 4, 80, ''), (5, 'Lola', 5, '', '', 'LOLA', '',
	'', 0, '', 5, 100, ''), (6, 'Pip', 6, '', '', 'PIP', '', '', 0, '', 6, 120, ''), (7, 'Gus', 7, '', '', 'GUS', '', '', 0, '', 7, 140, ''), (8, 'Sol',
	8, '', '', 'SOL', '', '', 0, '', 8, 160, ''), (9, 'Tilly', 9, '', '', 'TILLY', '', '', 0, '', 9, 180, ''), (10, 'Anna', 2, '', 'English', '05B53E18',
	'', '', 0, '2026/06/16', 0, 12, '1.8.5'), (11, 'Ben', 0, '', 'English', '18A002D3', '', '', 0, '2026/06/16', 0, 0, '1.8.5');
INSERT INTO devices VALUES ('275a2b', 10, 'phone'), ('eff52e', 11, 'tablet');
INSERT INTO accounts VALUES (1, 'anna', 10, 'c0f954', '');
INSERT INTO deleted_players VALUES (13, '1A2D58FD');
INSERT INTO popup_claims VALUES (10, 'summer', '275a2b');
INSERT INTO reports VALUES (10, '412ec0', '2026/06/16 12:00:04');
INSERT INTO counted_scores VALUES (10, '3e23e8', '2026/06/16 12:00:04');
INSERT INTO saves VALUES (10, '275a2b', '2026/06/16 12:00:04', 0, '', '', 0, '');
INSERT INTO documents VALUES (10, 'cr_i', '{"pg": 7, "total_stars": 12}');
INSERT INTO set_letters VALUES (10, 203774401);
INSERT INTO friends VALUES (10, 'ben');
INSERT INTO quests VALUES (20260609, '[{"team_id":4,"score":5,"league_id":0}]'), (20260616, NULL);
INSERT INTO quest_gifts VALUES (10, 20260609, 4, NULL);
INSERT INTO teams VALUES (1, 'Early Birds', 9, 0, '', 0, 1, 0, 0), (2, 'Little Harbor', 4, 0, '', 0, 4, 0, 0), (3, 'Slurp Club', 10, 0, '', 0, 7, 0,
	0), (4, 'Cooks', 3, 0, 'Hello', 0, 10, 0, 0);
INSERT INTO members VALUES (1, 1, 0, '', 0, 0, 0, 0), (2, 1, 0, '', 0, 0, 0, 0), (3, 1, 0, '', 0, 0, 0, 0), (4, 2, 0, '', 0, 0, 0, 0), (5, 2, 0, '',
	0, 0, 0, 0), (6, 2, 0, '', 0, 0, 0, 0), (7, 3, 0, '', 0, 0, 0, 0), (8, 3, 0, '', 0, 0, 0, 0), (9, 3, 0, '', 0, 0, 0, 0), (10, 4, 0, '2026/06/16
	12:00:04', 0, 0, 0, 0), (11, 4, 0, '2026/06/16 12:00:04', 1, 0, 0, 1);
INSERT INTO invitations VALUES (11, 1, 'Join us');
INSERT INTO regular_teams VALUES (1, 0), (2, 1), (3, 2);
INSERT INTO tokens VALUES ('02923c', 10, '275a2b', 1, '2026/09/14 12:00:04');
INSERT INTO weekly_sessions VALUES ('275a2b', 20260615, 2);
INSERT INTO weekly_ends VALUES (20260608, 1, '[{"team_id":3,"score":19200,"rank":1}]');
INSERT INTO weekly_members VALUES (10, 20260608, 4);
INSERT INTO weekly_prizes VALUES (10, 20260608);
INSERT INTO weekly_gifts VALUES (10, 20260608);
INSERT INTO tours VALUES (10, 1, 'data', '{"ch":{}}');
UPDATE sqlite_sequence SET seq = 13 WHERE name = 'players';
)";
