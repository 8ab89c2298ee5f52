#include "game/social/WordFilter.h"

#include "engine/values/Strings.h"
#include "game/data/GameConfigManager.h"

#include <algorithm>
#include <functional>

std::vector<TableBadWords::Source> WordFilter::GetSources() {
	auto table = GameConfigManager::Get<TableBadWords>();
	return table ? table->sources : std::vector<TableBadWords::Source>();
}

static char32_t ToSmall(char32_t letter) {
	return Strings::ToUtf32(Strings::ToLower(Strings::ToUtf8(std::u32string(1, letter))))[0];
}

// Calls found for each stretch of letters that belong there, with its begin and end.
static void FindRuns(const std::u32string& text, bool (*belongs)(char32_t), const std::function<void(size_t from, size_t to)>& found) {
	for (size_t from = 0; from < text.size(); from++) {
		size_t to = from;
		while (to < text.size() && belongs(text[to])) {
			to++;
		}
		if (to > from) {
			found(from, to);
			from = to;
		}
	}
}

// --- bad words ---

static bool IsInWord(char32_t letter) {
	return Strings::IsLetter(letter) || Strings::IsDigit(letter) || letter == '@' || letter == '$';
}

// How a word reads, however it is written. "ñ" stays: it makes another word.
static std::u32string Simplify(const std::u32string& word) {
	constexpr std::u32string_view LIKE = U"áàâäéèêëíìîïóòôöúùûü0134578@$";
	constexpr std::u32string_view PLAIN = U"aaaaeeeeiiiioooouuuuoieastbas";
	std::u32string simple;
	for (char32_t letter : word) {
		const char32_t small = ToSmall(letter);
		const size_t place = LIKE.find(small);
		simple += place == LIKE.npos ? small : PLAIN[place];
	}
	return simple;
}

// "fuuuun" reads "fun".
static std::u32string Shorten(const std::u32string& word) {
	std::u32string shorter;
	for (size_t i = 0; i < word.size(); i++) {
		const size_t end = std::min(word.find_first_not_of(word[i], i), word.size());
		shorter.append(end - i > 2 ? 1 : end - i, word[i]);
		i = end - 1;
	}
	return shorter;
}

static void HideWords(std::u32string& text, const std::vector<std::u32string>& words) {
	auto isBad = [&](const std::u32string& word) {
		return std::ranges::any_of(words, [&](const std::u32string& bad) {
			return bad.ends_with(U'*') ? word.starts_with(bad.substr(0, bad.size() - 1)) : word == bad;
		});
	};
	FindRuns(std::u32string(text), IsInWord, [&](size_t from, size_t to) {
		const std::u32string word = text.substr(from, to - from);
		const std::u32string simple = Simplify(word);
		const bool hasLetters = std::ranges::any_of(word, Strings::IsLetter);
		if (hasLetters && (isBad(simple) || isBad(Shorten(simple)))) {
			std::fill(text.begin() + from, text.begin() + to, U'*');
		}
	});
}

// --- addresses ---

static bool IsDomain(const std::string& host) {
	static const std::vector<std::string> ENDINGS = {"app", "biz", "club", "com", "gg", "info", "io", "link", "net", "online", "org", "ru", "shop", "site", "top", "xyz"};
	const std::vector<std::string> parts = Strings::Split(host, ".");
	const bool isName = parts.size() >= 2 && std::ranges::none_of(parts, &std::string::empty);
	return isName && (parts[0] == "www" || std::ranges::count(ENDINGS, parts.back()) > 0);
}

static std::u32string HideDomains(const std::u32string& text) {
	std::u32string result;
	size_t end = 0;
	FindRuns(text, [](char32_t letter) { return !Strings::IsWhiteSpace(letter); }, [&](size_t from, size_t to) {
		result += text.substr(end, from - end);
		end = to;
		const std::u32string word = text.substr(from, to - from);
		std::string host = Strings::ToLower(Strings::ToUtf8(word));
		const size_t scheme = host.find("://");
		host = host.substr(scheme == host.npos ? 0 : scheme + 3);
		host = host.substr(host.find('@') == host.npos ? 0 : host.find('@') + 1);
		host = host.substr(0, host.find_first_of("/:?#!,;)"));
		while (host.ends_with('.')) {
			host.pop_back();
		}
		result += IsDomain(host) ? U"***" : word;
	});
	return result + text.substr(end);
}

// --- loud ones ---

static void Calm(std::u32string& text) {
	constexpr size_t LOUD = 6;
	FindRuns(std::u32string(text), [](char32_t letter) { return std::string_view(Strings::Category(letter)) == "Lu"; }, [&](size_t from, size_t to) {
		for (size_t i = from + 1; i < to && to - from >= LOUD; i++) {
			text[i] = ToSmall(text[i]);
		}
	});
}

static std::u32string ShortenMarks(const std::u32string& text) {
	constexpr size_t MOST = 3;
	std::u32string result;
	for (char32_t letter : text) {
		const bool isMark = Strings::Category(letter)[0] == 'P';
		const bool isTooMuch = isMark && result.size() >= MOST && result.ends_with(std::u32string(MOST, letter));
		if (!isTooMuch || letter == U'*') { // stars stand for letters
			result += letter;
		}
	}
	return result;
}

std::string WordFilter::ReplaceAll(const std::string& text, int kinds, const std::vector<std::string>& sources) {
	std::u32string result = Strings::ToUtf32(text);
	if (kinds & WORDS) {
		std::vector<std::u32string> words;
		for (const TableBadWords::Source& source : GetSources()) {
			for (const std::string& word : std::ranges::count(sources, source.name) > 0 ? source.words : std::vector<std::string>()) {
				words.push_back(Simplify(Strings::ToUtf32(word)));
			}
		}
		HideWords(result, words);
	}
	if (kinds & DOMAINS) {
		result = HideDomains(result);
	}
	if (kinds & CAPITALS) {
		Calm(result);
	}
	if (kinds & MARKS) {
		result = ShortenMarks(result);
	}
	return Strings::ToUtf8(result);
}
