#pragma once
#include "engine/device/KeptRecord.h"
#include "services/SocialSignIn.h"

class LocalSocialSignIn : public SocialSignIn {
 public:
  Task<SignInStatus> SignInSilently() override;
  Task<SignInStatus> AskToSignIn() override;
  bool IsSignedIn() const override { return isSignedIn; }
  std::string UserId() const override;

 private:
  struct Record {
    bool hasAgreed = false;
    FIELDS(hasAgreed)
  };
  KeptRecord<Record> record{"services/social-sign-in.json"};
  bool isSignedIn = false;
};
