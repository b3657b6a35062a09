// AnnouncementModel: a short card on the home page that asks the user something. It has one page or more.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// A poll is only ever a page of RateAndReview, never an announcement by itself.
enum class AnnouncementType { RateAndReview, EmailOptIn, Poll };

struct AnnouncementPageData {
  std::string PageTitle, PageBody;
  std::string PositiveText, NegativeText;
};
using RateAndReviewPageData = AnnouncementPageData;
using EmailOptInPageData = AnnouncementPageData;

struct PollOptionData {
  std::string Text, InternalTag;
  std::string EventKey;  // the event that is sent when the option is chosen
};

struct PollPageData {
  std::string PollInternalTag, Title, Body;
  std::string ReviewText;
  std::vector<Corvid::PollOptionData> PollOptionData;
};

struct RateAndReviewData {
  RateAndReviewPageData FrontPageData, LoveItData;
  Corvid::PollPageData PollPageData;
};

struct EmailOptInData {
  EmailOptInPageData FrontPageData;
};

// What the user did with an announcement is remembered under its id.
struct AnnouncementModel {
  AnnouncementModel(Corvid::AnnouncementType type, std::string id)
      : AnnouncementType(type), Id(std::move(id)) {}
  virtual ~AnnouncementModel() = default;

  const Corvid::AnnouncementType AnnouncementType;
  const std::string Id;
};

class RateAndReviewModel final : public AnnouncementModel {
 public:
  RateAndReviewModel(std::string id, RateAndReviewData pages)
      : AnnouncementModel(Corvid::AnnouncementType::RateAndReview, std::move(id)), data(std::move(pages)) {}

  const RateAndReviewPageData& GetFrontPage() const { return data.FrontPageData; }
  const RateAndReviewPageData& GetLoveItPage() const { return data.LoveItData; }
  const PollPageData& GetFeedbackData() const { return data.PollPageData; }

 private:
  RateAndReviewData data;
};

class EmailOptInModel final : public AnnouncementModel {
 public:
  EmailOptInModel(std::string id, EmailOptInData pages)
      : AnnouncementModel(Corvid::AnnouncementType::EmailOptIn, std::move(id)), data(std::move(pages)) {}

  const EmailOptInPageData& GetFrontPage() const { return data.FrontPageData; }

 private:
  EmailOptInData data;
};

using Announcements = std::vector<std::shared_ptr<const AnnouncementModel>>;
}  // namespace Corvid
