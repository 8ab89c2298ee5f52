#include "engine/storage/Zip.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zip.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <system_error>

namespace fs = std::filesystem;

namespace {
	struct CloseArchive {
		void operator()(zip_t* archive) const { zip_discard(archive); }
		void operator()(zip_file_t* file) const { zip_fclose(file); }
	};
	using Archive = std::unique_ptr<zip_t, CloseArchive>;
	using OpenMember = std::unique_ptr<zip_file_t, CloseArchive>;

	[[noreturn]] void Refuse(const std::string& archive, const std::string& reason) {
		throw Error("Can't unpack " + archive + ": " + reason);
	}

	Archive OpenArchive(const std::string& path) {
		int code = 0;
		Archive archive(zip_open(path.c_str(), ZIP_RDONLY, &code));
		if (!archive) {
			zip_error_t error;
			zip_error_init_with_code(&error, code);
			std::string reason = zip_error_strerror(&error);
			zip_error_fini(&error);
			Refuse(path, reason);
		}
		return archive;
	}

	Zip::Member GetMember(const std::string& path, zip_t* archive, zip_uint64_t index) {
		zip_stat_t info;
		if (zip_stat_index(archive, index, 0, &info) != 0 || !(info.valid & ZIP_STAT_NAME) || !(info.valid & ZIP_STAT_SIZE)) {
			Refuse(path, zip_strerror(archive));
		}
		return {info.name, int64_t(std::min<zip_uint64_t>(info.size, INT64_MAX))};
	}

	// Hands the member's bytes over piece by piece. The checksum is compared at the end.
	template <class Take>
	void ReadMember(const std::string& path, zip_t* archive, zip_uint64_t index, Take take) {
		OpenMember member(zip_fopen_index(archive, index, 0));
		if (!member) {
			Refuse(path, zip_strerror(archive));
		}
		char piece[32768];
		zip_int64_t count = 0;
		while ((count = zip_fread(member.get(), piece, sizeof(piece))) > 0) {
			take(std::string_view(piece, size_t(count)));
		}
		if (count < 0) {
			Refuse(path, zip_file_strerror(member.get()));
		}
	}

	// The absolute path without "." and without a "/" at its end.
	std::string Whole(const std::string& path) {
		std::string whole = fs::absolute(path).lexically_normal().string();
		while (whole.size() > 1 && whole.back() == '/') {
			whole.pop_back();
		}
		return whole;
	}

	// Whether the path is the folder or lies below it.
	bool IsWithin(const std::string& path, const std::string& folder) {
		return path.starts_with(folder) && (path.size() == folder.size() || path[folder.size()] == '/' || folder == "/");
	}

	// The deepest folder that holds both paths.
	std::string Common(std::string one, const std::string& other) {
		while (!IsWithin(other, one)) {
			one = Files::Folder(one);
		}
		return one;
	}

	// One extraction: checks all members, unpacks them beside the old content, adds the old files that stay, and swaps the two
	// folders.
	class Unpacking {
	public:
		Unpacking(const std::string& path, const std::string& folder, const Zip::Options& options, const std::atomic<bool>* isUnwanted)
			: path(path), folder(Whole(folder)), clear(options.clear.empty() ? "" : Whole(options.clear)), options(options), isUnwanted(isUnwanted) {}

		void Run() {
			archive = OpenArchive(path);
			CheckMembers();
			ChoosePlace();
			// The name is the same each time, so what a killed game left behind goes away with the next try.
			fresh = Files::Folder(place) + "/." + Files::Name(place) + "." + Files::Stem(path) + ".unpacking";
			try {
				Files::DeleteFolder(fresh);
				Files::MakeFolder(fresh);
				UnpackMembers();
				KeepOldContent();
				Swap();
			} catch (...) {
				std::error_code ignored;
				fs::remove_all(fresh, ignored);
				throw;
			}
			// The new content is in place: what can't be deleted now is only a waste of room.
			Guard("unpacking", [&] { Files::DeleteFolder(fresh); });
			if (!clear.empty() && !IsWithin(clear, place)) {
				Guard("unpacking", [&] { Files::DeleteFolder(clear); });
			}
		}

	private:
		struct Target {
			std::string path;
			bool isFolder;
		};

		void CheckMembers() {
			zip_int64_t count = zip_get_num_entries(archive.get(), 0);
			if (count <= 0) {
				Refuse(path, "it is empty");
			}
			if (count > options.maxCount) {
				Refuse(path, "it holds too many files");
			}
			for (zip_int64_t i = 0; i < count; i++) {
				Zip::Member member = GetMember(path, archive.get(), zip_uint64_t(i));
				std::optional<std::string> target = Files::Inside(folder, member.name);
				if (!target || member.name.empty()) {
					Refuse(path, "\"" + member.name + "\" would land outside of its folder");
				}
				CheckIsPlain(zip_uint64_t(i), member.name);
				if (member.size > options.maxSize - total) {
					Refuse(path, "it holds too much");
				}
				total += member.size;
				targets.push_back({*target, member.name.ends_with('/')});
			}
		}

		// Refuses a link or a device. The upper half of the attributes tells, as a Unix mode.
		void CheckIsPlain(zip_uint64_t index, const std::string& name) {
			zip_uint8_t system = 0;
			zip_uint32_t attributes = 0;
			zip_file_get_external_attributes(archive.get(), index, 0, &system, &attributes);
			mode_t type = (attributes >> 16) & S_IFMT;
			if (type != 0 && type != S_IFREG && type != S_IFDIR) {
				Refuse(path, "\"" + name + "\" is a link");
			}
		}

		// Chooses the smallest folder that holds everything new, since other downloads may be arriving beside it.
		void ChoosePlace() {
			place = targets[0].isFolder ? targets[0].path : Files::Folder(targets[0].path);
			for (const Target& target : targets) {
				place = Common(place, target.isFolder ? target.path : Files::Folder(target.path));
			}
			if (!clear.empty() && (IsWithin(clear, folder) || IsWithin(folder, clear))) {
				place = Common(place, clear);
			}
			if (IsWithin(Files::Data(), place)) {
				Refuse(path, "it would replace the whole data folder");
			}
		}

		std::string InFresh(const std::string& target) const { return fresh + target.substr(place.size()); }

		void UnpackMembers() {
			int64_t done = 0;
			for (size_t i = 0; i < targets.size(); i++) {
				std::string target = InFresh(targets[i].path);
				if (targets[i].isFolder) {
					Files::MakeFolder(target);
					continue;
				}
				Files::MakeFolder(Files::Folder(target));
				// A second member of the same name is an error.
				int file = open(target.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_NOFOLLOW | O_CLOEXEC, 0644);
				if (file < 0) {
					Refuse(path, target + ": " + std::generic_category().message(errno));
				}
				std::unique_ptr<std::FILE, int (*)(std::FILE*)> output(fdopen(file, "wb"), std::fclose);
				ReadMember(path, archive.get(), i, [&](std::string_view piece) {
					done += int64_t(piece.size());
					// The sizes that an archive states may be lies.
					if (done > options.maxSize) {
						Refuse(path, "it holds too much");
					}
					CheckWanted();
					if (std::fwrite(piece.data(), 1, piece.size(), output.get()) != piece.size()) {
						Refuse(path, target + ": " + std::generic_category().message(errno));
					}
					Report(done);
				});
				// The bytes must be on the disk before the swap: else a dead battery could leave empty files that count as installed.
				if (std::fflush(output.get()) != 0 || fdatasync(file) != 0) {
					Refuse(path, target + ": " + std::generic_category().message(errno));
				}
			}
		}

		void Report(int64_t done) const {
			if (options.onProgress) {
				options.onProgress(float(double(done) / double(std::max(total, done))));
			}
		}

		void CheckWanted() const {
			if (isUnwanted && *isUnwanted) {
				Refuse(path, "it was stopped");
			}
		}

		// Brings the old files that the archive doesn't replace into the new folder: linked, or copied where links aren't possible.
		void KeepOldContent() {
			if (!Files::FolderExists(place)) {
				return;
			}
			for (fs::recursive_directory_iterator entry(place), end; entry != end; ++entry) {
				std::string old = entry->path().string();
				std::string kept = InFresh(old);
				bool isFolder = entry->is_directory() && !entry->is_symlink();
				bool isReplaced = fs::exists(fs::symlink_status(kept)) && !(isFolder && fs::is_directory(kept));
				if (isReplaced || (!clear.empty() && IsWithin(old, clear))) {
					if (isFolder) {
						entry.disable_recursion_pending();
					}
				} else if (isFolder) {
					fs::create_directory(kept);
				} else if (link(old.c_str(), kept.c_str()) != 0) {
					fs::copy(old, kept, fs::copy_options::copy_symlinks);
				}
			}
		}

		void Swap() {
			CheckWanted();
			if (!Files::FolderExists(place)) {
				fs::rename(fresh, place);
			} else if (renameat2(AT_FDCWD, fresh.c_str(), AT_FDCWD, place.c_str(), RENAME_EXCHANGE) != 0) {
				// Not every file system can exchange two folders in one step.
				std::string old = fresh + ".old";
				fs::remove_all(old);
				fs::rename(place, old);
				fs::rename(fresh, place);
				fs::rename(old, fresh);
			}
		}

		const std::string path;
		const std::string folder;
		const std::string clear;
		const Zip::Options& options;
		const std::atomic<bool>* isUnwanted;
		Archive archive;
		std::vector<Target> targets; // of the members, in their order
		int64_t total = 0;
		std::string place; // the folder that is swapped
		std::string fresh; // its new content until then, its old content afterwards
	};
}

std::vector<Zip::Member> Zip::List(const std::string& path) {
	Archive archive = OpenArchive(path);
	std::vector<Member> members;
	zip_int64_t count = zip_get_num_entries(archive.get(), 0);
	for (zip_int64_t i = 0; i < count; i++) {
		members.push_back(GetMember(path, archive.get(), zip_uint64_t(i)));
	}
	return members;
}

void Zip::Extract(const std::string& archive, const std::string& folder, const Options& options) {
	Unpacking(archive, folder, options, nullptr).Run();
}

std::shared_ptr<Zip::Extraction> Zip::ExtractInBackground(const std::string& archive, const std::string& folder, Options options) {
	auto extraction = std::make_shared<Extraction>();
	// The thread ends before the object does, so it may use the plain pointer.
	extraction->thread = std::thread([self = extraction.get(), archive, folder, options = std::move(options)]() mutable {
		options.onProgress = [self, then = std::move(options.onProgress)](float share) {
			self->progress = share;
			if (then) {
				then(share);
			}
		};
		try {
			Unpacking(archive, folder, options, &self->isUnwanted).Run();
		} catch (const std::exception& error) {
			self->error = error.what();
		}
		self->isDone = true;
	});
	return extraction;
}

Zip::Extraction::~Extraction() {
	isUnwanted = true;
	if (thread.joinable()) {
		thread.join();
	}
}
