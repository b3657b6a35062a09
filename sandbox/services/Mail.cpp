// Mail: a collector's inbox. Nobody else sees it, whatever the request says.
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/world/Mails.h"

namespace Sandbox {
namespace {

// A mail whose reward was taken is done with, and isn't listed any more.
Query Waiting(const Call& call) {
  // The field "claimed_at" is first written by ClaimMail, so a null here stands for a mail not yet
  // claimed. The newest mail comes first.
  return {.Filter = {{"profile_id", call.Profile()}, {"claimed_at", nullptr}},
          .Sorts = json::array{json::object{{"created_at", false}}}};
}

json::value FindMails(Call& call) {
  return {{"mail_instances", call.ById(MAILS, call.All().Find(MAILS, call.Edition(), Waiting(call)).Ids)}};
}

json::value CountUnread(Call& call) {
  // Starting from the same filter as the list keeps claimed mails out of the count, too.
  Query unread = Waiting(call);
  unread.Filter["status"] = {{"ne", "opened"}};
  return {{"count", call.All().Count(MAILS, call.Edition(), unread)}};
}

// Changes only a copy of the mail. The caller has to put it back, which lets ClaimMail refuse
// without leaving the mail marked as opened.
json::object Open(Call& call) {
  json::object mail = call.GetOwn(MAILS, call.Text("instance_id"));
  mail["status"] = "opened";
  mail["modified_at"] = TimeText(call.Now());
  return mail;
}

json::value OpenMail(Call& call) {
  const json::object mail = Open(call);
  call.Put(MAILS, mail);
  return {{"mail_instance", mail}};
}

json::value RemoveMail(Call& call) {
  call.TakeOwn(MAILS, call.Text("instance_id"), NOT_FOUND);
  return {{"count", 1}};
}

json::value ClaimMail(Call& call) {
  json::object mail = Open(call);
  const json::value* reward = mail.at("mail_definition").as_object().if_contains("redeemable");
  // A second claim ends here, because the first one stored "claimed_at".
  if (!reward || mail.contains("claimed_at")) throw Refusal(NOT_FOUND, "There is nothing to claim any more.");
  // Takes over the time that Open has just set, so both fields agree. The mail is put back before
  // the reward is given.
  mail["claimed_at"] = mail.at("modified_at");
  call.Put(MAILS, mail);
  return {{"redemption_response", call.Give(reward->as_object(), "mail/" + call.Text("instance_id"))}};
}

void Mail(Service& service) {
  service.Post("mail_instances/find_available", FindMails);
  service.Get("mail_instances/available_count", CountUnread);
  service.Post("mail_instances/open", OpenMail);
  service.Post("mail_instances/remove", RemoveMail);
  service.Post("mail_instances/claim", ClaimMail);
}

const ServiceFile MAIL_FILE{"mail", Mail};

}  // namespace
}  // namespace Sandbox
