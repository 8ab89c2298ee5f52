#include "engine/storage/Files.h"

#include "engine/core/Log.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <mutex>
#include <system_error>

namespace fs = std::filesystem;

namespace {
	constexpr std::string_view PACKAGE = "jar:file://";
	constexpr std::string_view PACKAGE_ASSETS = "!/assets/";
	constexpr int64_t LARGEST_FILE = int64_t(1) << 30;

	std::mutex lock;
	std::string dataFolder;
	std::string contentFolder;

	[[noreturn]] void Fail(const std::string& doing, const std::string& path, const std::error_code& reason) {
		bool isMissing = reason == std::errc::no_such_file_or_directory;
		throw Error("Can't " + doing + " " + path + ": " + (isMissing ? "it does not exist" : reason.message()));
	}

	std::error_code LastError() {
		return {errno, std::generic_category()};
	}

	std::string WithoutLastSlash(std::string path) {
		while (path.size() > 1 && path.back() == '/') {
			path.pop_back();
		}
		return path;
	}

	std::string Absolute(const std::string& path) {
		std::error_code error;
		fs::path whole = fs::absolute(path, error);
		return WithoutLastSlash(error ? path : whole.lexically_normal().string());
	}

	std::string HomeFolder() {
		const char* home = std::getenv("HOME");
		if (home && home[0] == '/') {
			return home;
		}
		const passwd* user = getpwuid(getuid());
		return user && user->pw_dir ? user->pw_dir : "/tmp";
	}

	std::string UsualData() {
		const char* shared = std::getenv("XDG_DATA_HOME");
		std::string folder = shared && shared[0] == '/' ? shared : HomeFolder() + "/.local/share";
		return WithoutLastSlash(folder) + "/brindle";
	}

	std::string UsualContent() {
		std::error_code error;
		fs::path program = fs::read_symlink("/proc/self/exe", error);
		std::string beside = (program.parent_path() / "data").string();
#ifdef BRINDLE_DATA_DIR
		if (!fs::is_directory(beside, error)) {
			return Absolute(BRINDLE_DATA_DIR);
		}
#endif
		return beside;
	}

	// Other users of the device can't look into this folder.
	void MakeDataFolder(const std::string& folder) {
		std::error_code error;
		fs::create_directories(fs::path(folder).parent_path(), error);
		if (mkdir(folder.c_str(), 0700) != 0 && !fs::is_directory(folder, error)) {
			Log::Error("Can't make the data folder " + folder + ": progress won't be kept");
		}
	}

	// The real path of a file that is to be read; empty for one that can't exist.
	std::string Real(const std::string& path) {
		if (!path.starts_with(PACKAGE)) {
			return path;
		}
		size_t start = path.find(PACKAGE_ASSETS);
		if (start == std::string::npos) {
			return "";
		}
		return Files::Inside(Files::Content() + "/assets", path.substr(start + PACKAGE_ASSETS.size())).value_or("");
	}

	void CheckWritable(const std::string& path) {
		if (path.starts_with(PACKAGE)) {
			throw Error("Can't change " + path + ": it came with the game");
		}
	}

	struct stat Status(const std::string& path) {
		struct stat status{};
		if (stat(Real(path).c_str(), &status) != 0) {
			Fail("look at", path, LastError());
		}
		return status;
	}

	// A file that closes itself.
	struct OpenFile {
		int handle;
		~OpenFile() {
			if (handle >= 0) {
				close(handle);
			}
		}
	};

	std::vector<std::string> List(const std::string& folder, bool wantsFolders) {
		std::error_code error;
		std::vector<std::string> names;
		fs::directory_iterator end;
		for (fs::directory_iterator entry(Real(folder), error); !error && entry != end; entry.increment(error)) {
			std::error_code unknown;
			if (wantsFolders ? entry->is_directory(unknown) : entry->is_regular_file(unknown)) {
				names.push_back(entry->path().filename().string());
			}
		}
		if (error) {
			Fail("list", folder, error);
		}
		std::sort(names.begin(), names.end());
		return names;
	}

	std::vector<std::string> ListAll(const std::string& folder, bool wantsFolders) {
		std::error_code error;
		std::vector<std::string> paths;
		std::string root = WithoutLastSlash(Real(folder));
		fs::recursive_directory_iterator end;
		for (fs::recursive_directory_iterator entry(root, error); !error && entry != end; entry.increment(error)) {
			std::error_code unknown;
			if (wantsFolders ? entry->is_directory(unknown) : entry->is_regular_file(unknown)) {
				paths.push_back(entry->path().string().substr(root.size() + (root == "/" ? 0 : 1)));
			}
		}
		if (error) {
			Fail("list", folder, error);
		}
		std::sort(paths.begin(), paths.end());
		return paths;
	}
}

const std::string& Files::Data() {
	std::lock_guard guard(lock);
	if (dataFolder.empty()) {
		dataFolder = UsualData();
		MakeDataFolder(dataFolder);
	}
	return dataFolder;
}

const std::string& Files::Content() {
	std::lock_guard guard(lock);
	if (contentFolder.empty()) {
		contentFolder = UsualContent();
	}
	return contentFolder;
}

void Files::SetData(const std::string& folder) {
	std::lock_guard guard(lock);
	dataFolder = folder.empty() ? "" : Absolute(folder);
	if (!folder.empty()) {
		MakeDataFolder(dataFolder);
	}
}

void Files::SetContent(const std::string& folder) {
	std::lock_guard guard(lock);
	contentFolder = folder.empty() ? "" : Absolute(folder);
}

std::string Files::Resource(std::string_view name, Kind kind) {
	static const std::vector<std::string> endings[] = {
		{".json", ".txt", ".csv", ".tsv", ".bundle", ".bytes", ".md"},
		{".png", ".jpg", ".jpeg"},
		{".ogg", ".mp3", ".wav"},
	};
	// First the files as they were written, then those that the build has packed, such as restaurants.
	for (const char* folder : {"/resources", "/packed"}) {
		std::optional<std::string> path = Inside(Content() + folder, name);
		for (const std::string& ending : path ? endings[int(kind)] : std::vector<std::string>()) {
			if (Exists(*path + ending)) {
				return *path + ending;
			}
		}
	}
	return "";
}

std::optional<std::string> Files::Inside(const std::string& folder, std::string_view path) {
	if (path.starts_with('/') || path.find('\0') != std::string_view::npos) {
		return {};
	}
	std::string result = WithoutLastSlash(folder);
	while (!path.empty()) {
		std::string_view part = path.substr(0, path.find('/'));
		path.remove_prefix(std::min(path.size(), part.size() + 1));
		if (part.empty() || part == ".") {
			continue;
		}
		if (part == "..") {
			return {};
		}
		result += "/" + std::string(part);
		std::error_code error;
		if (fs::is_symlink(fs::symlink_status(result, error))) {
			// A link may lead to another place in the folder. One that leads nowhere is refused, since writing would make its target.
			fs::path target = fs::canonical(result, error);
			fs::path root = error ? fs::path() : fs::canonical(folder, error);
			if (error || std::mismatch(root.begin(), root.end(), target.begin(), target.end()).first != root.end()) {
				return {};
			}
		}
	}
	return result;
}

bool Files::Exists(const std::string& path) {
	std::error_code error;
	return fs::is_regular_file(Real(path), error);
}

bool Files::FolderExists(const std::string& path) {
	std::error_code error;
	return fs::is_directory(Real(path), error);
}

std::string Files::ReadBytes(const std::string& path) {
	OpenFile file{open(Real(path).c_str(), O_RDONLY | O_CLOEXEC)};
	struct stat status{};
	if (file.handle < 0 || fstat(file.handle, &status) != 0) {
		Fail("read", path, LastError());
	}
	if (!S_ISREG(status.st_mode)) {
		throw Error("Can't read " + path + ": it isn't a file");
	}
	if (status.st_size > LARGEST_FILE) {
		throw Error("Can't read " + path + ": it is too large");
	}
	std::string bytes(size_t(status.st_size), '\0');
	size_t done = 0;
	while (done < bytes.size()) {
		ssize_t count = read(file.handle, bytes.data() + done, bytes.size() - done);
		if (count < 0 && errno != EINTR) {
			Fail("read", path, LastError());
		}
		if (count == 0) {
			break;
		}
		done += size_t(std::max<ssize_t>(count, 0));
	}
	bytes.resize(done);
	return bytes;
}

std::string Files::ReadText(const std::string& path) {
	std::string text = ReadBytes(path);
	if (text.starts_with("\xEF\xBB\xBF")) {
		text.erase(0, 3);
	}
	return text;
}

void Files::Write(const std::string& path, std::string_view bytes) {
	CheckWritable(path);
	// The bytes must be on the disk before the new name is: else a dead battery could leave an empty file.
	std::string fresh = path + ".new";
	OpenFile file{open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644)};
	if (file.handle < 0) {
		Fail("write", path, LastError());
	}
	bool isWritten = true;
	while (isWritten && !bytes.empty()) {
		ssize_t count = write(file.handle, bytes.data(), bytes.size());
		isWritten = count >= 0 || errno == EINTR;
		bytes.remove_prefix(size_t(std::max<ssize_t>(count, 0)));
	}
	if (!isWritten || fsync(file.handle) != 0 || rename(fresh.c_str(), path.c_str()) != 0) {
		std::error_code reason = LastError();
		unlink(fresh.c_str());
		Fail("write", path, reason);
	}
}

std::vector<std::string> Files::ListFiles(const std::string& folder) {
	return List(folder, false);
}

std::vector<std::string> Files::ListFolders(const std::string& folder) {
	return List(folder, true);
}

std::vector<std::string> Files::ListAllFiles(const std::string& folder) {
	return ListAll(folder, false);
}

void Files::MakeFolder(const std::string& path) {
	CheckWritable(path);
	std::error_code error;
	fs::create_directories(WithoutLastSlash(path), error);
	if (error) {
		Fail("make the folder", path, error);
	}
}

void Files::Copy(const std::string& from, const std::string& to, bool overwrite) {
	CheckWritable(to);
	if (!overwrite && Exists(to)) {
		throw Error("Can't copy to " + to + ": it exists already");
	}
	std::string fresh = to + ".new";
	std::error_code error;
	fs::remove(fresh, error); // a copy that was broken off may be write-protected
	fs::copy_file(Real(from), fresh, fs::copy_options::overwrite_existing, error);
	if (!error) {
		fs::rename(fresh, to, error);
	}
	if (error) {
		std::error_code ignored;
		fs::remove(fresh, ignored);
		Fail("copy", from, error);
	}
}

void Files::CopyFolder(const std::string& from, const std::string& to) {
	std::vector<std::string> folders = ListAll(from, true);
	std::vector<std::string> files = ListAll(from, false);
	MakeFolder(to);
	for (const std::string& folder : folders) {
		MakeFolder(Join(to, folder));
	}
	for (const std::string& file : files) {
		Copy(Join(from, file), Join(to, file), true);
	}
}

void Files::Move(const std::string& from, const std::string& to) {
	CheckWritable(from);
	CheckWritable(to);
	std::error_code error;
	fs::rename(from, to, error);
	if (error == std::errc::cross_device_link) {
		if (FolderExists(from)) {
			CopyFolder(from, to);
			DeleteFolder(from);
		} else {
			Copy(from, to, true);
			Delete(from);
		}
	} else if (error) {
		Fail("move", from, error);
	}
}

void Files::Delete(const std::string& path) {
	CheckWritable(path);
	if (unlink(path.c_str()) != 0 && errno != ENOENT) {
		Fail("delete", path, LastError());
	}
}

void Files::DeleteFolder(const std::string& path, bool withContent) {
	CheckWritable(path);
	if (!FolderExists(path)) {
		return;
	}
	std::error_code error;
	std::string folder = WithoutLastSlash(path);
	if (withContent) {
		fs::remove_all(folder, error);
	} else {
		fs::remove(folder, error);
	}
	if (error) {
		Fail("delete", path, error);
	}
}

int64_t Files::Size(const std::string& path) {
	return Status(path).st_size;
}

int64_t Files::ChangedAt(const std::string& path) {
	return Status(path).st_mtime;
}

std::string Files::Version(const std::string& path) {
	struct stat status{};
	if (stat(Real(path).c_str(), &status) != 0) {
		return "";
	}
	std::string text;
	for (int64_t number : {int64_t(status.st_ino), int64_t(status.st_size), int64_t(status.st_mtim.tv_sec), int64_t(status.st_mtim.tv_nsec)}) {
		text += std::to_string(number) + " ";
	}
	return text;
}

std::string Files::Join(std::string_view folder, std::string_view name) {
	if (folder.empty() || name.empty()) {
		return std::string(folder) + std::string(name);
	}
	return std::string(folder) + (folder.ends_with('/') ? "" : "/") + std::string(name);
}

std::string Files::Folder(std::string_view path) {
	size_t slash = path.rfind('/');
	if (slash == std::string_view::npos) {
		return "";
	}
	return std::string(path.substr(0, std::max<size_t>(slash, 1)));
}

std::string Files::Name(std::string_view path) {
	return std::string(path.substr(path.rfind('/') + 1));
}

std::string Files::Stem(std::string_view path) {
	std::string name = Name(path);
	size_t dot = name.rfind('.');
	return dot == std::string::npos || dot == 0 ? name : name.substr(0, dot);
}
