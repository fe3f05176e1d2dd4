// Starts the services around the game, and fetches the values that the live team sets. Both end in a later
// frame, or never; the title screen asks how far they are.
#pragma once

#include <functional>
#include <string>

#include "Core/Callback.h"

class SdkStart {
public:
    enum ESdkInitState { SdkNotStarted, SdkStarted, SdkFailed, SdkWaiting };
    enum ERemoteConfigState {
        RemoteConfigNotAsked,
        RemoteConfigFetching,
        RemoteConfigFetched,
        RemoteConfigFailed
    };

    void InitSDK(Callback started);
    bool IsSdkInitWaiting() const { return sdk_init_state_ == SdkWaiting; }
    bool IsSdkInitHasResult() const { return IsSdkInitSuccess() || sdk_init_state_ == SdkFailed; }
    bool IsSdkInitSuccess() const { return sdk_init_state_ == SdkStarted; }
    void ConfigResourceCurrencies();
    void ConfigResourceItemsType();
    void ConfigUserDimension() {}

    void InitRemoteConfig(std::function<void(bool)> done);
    void FetchRemoteConfig(std::function<void(bool)> done);
    void FetchRemoteConfigSuccess() { remote_config_state_ = RemoteConfigFetched; }
    void FetchRemoteConfigFailed() { remote_config_state_ = RemoteConfigFailed; }
    bool IsRemoteConfigGotResult() const {
        return IsRemoteConfigFetchSuccess() || IsRemoteConfigFetchFailed();
    }
    bool IsRemoteConfigFetchSuccess() const { return remote_config_state_ == RemoteConfigFetched; }
    bool IsRemoteConfigFetchFailed() const { return remote_config_state_ == RemoteConfigFailed; }

    void ReadFirebaseUsrGroup();
    std::string GetCurFirebaseUserGroup() const { return firebase_user_group_; }

    int sdk_init_state_ = SdkNotStarted;
    int remote_config_state_ = RemoteConfigNotAsked;
    std::string firebase_user_group_;
};
