// A pack of the store that this run has found missing, or has started to fetch.
#pragma once

// The store's own numbers.
enum PlayAssetInfoStatus : int {
    PlayAssetInfoStatus_UNKNOWN,
    PlayAssetInfoStatus_PENDING,
    PlayAssetInfoStatus_DOWNLOADING,
    PlayAssetInfoStatus_TRANSFERRING,
    PlayAssetInfoStatus_COMPLETED,
    PlayAssetInfoStatus_FAILED,
    PlayAssetInfoStatus_CANCELED,
    PlayAssetInfoStatus_WAITING_FOR_WIFI,
    PlayAssetInfoStatus_NOT_INSTALLED
};

struct PlayAssetInfo {
    PlayAssetInfoStatus status = PlayAssetInfoStatus_UNKNOWN;
    int percent = 0;

    bool IsDownloading() const {
        return status >= PlayAssetInfoStatus_PENDING && status <= PlayAssetInfoStatus_TRANSFERRING;
    }
};
