/*
 * Decides whether a content file is read from its delivered copy or from the content folder, and
 * copies offered files over. PendingSize and Download both start from FindPending, which compares
 * the two folders afresh at each call. The delivery in use is shared by the whole app and can be
 * replaced through Use.
 */
#include "engine/scene/Delivery.h"

#include "engine/base/Queue.h"
#include "engine/device/Files.h"
#include "engine/scene/Loop.h"

namespace Engine {
namespace fs = std::filesystem;

namespace {
constexpr const char *OFFERED = "offered", *DELIVERED = "delivered";

struct Parcel {
  fs::path From, To;
  std::int64_t Size;
};

// Finds the files on offer that have no copy here yet, or an older one.
std::vector<Parcel> FindPending(const std::string& label) {
  const fs::path data = fs::absolute(Files::GetDataFolder()), offered = data / OFFERED / label;
  std::vector<Parcel> parcels;
  std::error_code missing;
  for (const fs::directory_entry& file : fs::recursive_directory_iterator(offered, missing)) {
    // The label isn't part of the copy's path: "offered/LABEL/a/b.json" becomes
    // "delivered/a/b.json".
    const fs::path copy = data / DELIVERED / file.path().lexically_relative(offered);
    // For a copy that doesn't exist, last_write_time gives the earliest time there is, so the file
    // counts as pending. A missing offered folder likewise raises no error and leaves the list
    // empty.
    if (file.is_regular_file() && fs::last_write_time(copy, missing) < file.last_write_time())
      parcels.push_back({file.path(), copy, std::int64_t(file.file_size())});
  }
  return parcels;
}

std::int64_t SizeOf(const std::vector<Parcel>& parcels) {
  std::int64_t bytes = 0;
  for (const Parcel& parcel : parcels) bytes += parcel.Size;
  return bytes;
}

bool Fetch(const Parcel& parcel) {
  const std::optional<std::string> bytes = Files::Read(parcel.From);
  return bytes && Files::Write(parcel.To, *bytes);
}
}  // namespace

static std::shared_ptr<Delivery> current;
static const bool deliveryJoined = Loop::AfterManagers([] { Delivery::Use(nullptr); });

Delivery& Delivery::Current() {
  if (!current) current = std::make_shared<Delivery>();
  return *current;
}

fs::path Delivery::Locate(const fs::path& file) {
  return (Files::Has(DELIVERED / file) ? Files::GetDataFolder() / DELIVERED : Files::GetContentFolder()) /
         file;
}

Task<std::int64_t> Delivery::PendingSize(std::string label) {
  co_return SizeOf(FindPending(label));
}

// Files that have arrived stay, so that another try fetches only the rest.
Task<Delivery::Result> Delivery::Download(std::string label, Progress progress) {
  const std::vector<Parcel> parcels = FindPending(label);
  // At least 1, so that a download of empty files doesn't divide by zero.
  const double all = double(std::max<std::int64_t>(1, SizeOf(parcels)));
  std::int64_t arrived = 0;
  for (const Parcel& parcel : parcels) {
    // The job gets its own copy of the parcel. Files go one after another, and the first that
    // fails ends the download.
    if (!co_await Background([parcel] { return Fetch(parcel); }))
      co_return Result{.Error = "Could not download " + parcel.From.string()};
    arrived += parcel.Size;
    if (progress) progress(double(arrived) / all);
  }
  co_return Result{.IsComplete = true};
}

void Delivery::Use(std::shared_ptr<Delivery> other) {
  current = std::move(other);
}
}  // namespace Engine
