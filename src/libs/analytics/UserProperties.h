#pragma once

namespace QL {

/// The names of what every event tells about its player and device, as far as the library knows them.
struct UserProperties {
    static constexpr const char* AdvertisingId = "advertising_id";
    static constexpr const char* FacebookId = "facebook_id";
    static constexpr const char* AppleId = "apple_id";
    static constexpr const char* BrainCloudId = "braincloud_id";
    static constexpr const char* GooglePlayId = "google_play_id";
    static constexpr const char* CrashlyticsId = "crashlytics_id";
    static constexpr const char* AmazonUserId = "amazon_user_id";
    static constexpr const char* CustomAnalyticsUserId = "custom_analytics_user_id";

    static constexpr const char* DevicePlatform = "device_platform";
    static constexpr const char* Store = "store";
    static constexpr const char* DeviceType = "device_type";
    static constexpr const char* DeviceId = "device_id";
    static constexpr const char* DeviceModel = "device_model";
    static constexpr const char* Ram = "ram";
    static constexpr const char* Cpu = "cpu";
    static constexpr const char* Vram = "vram";
    static constexpr const char* Gpu = "gpu";
    static constexpr const char* OsFamily = "os_family";
    static constexpr const char* OsName = "os_name";
    static constexpr const char* Language = "language";
    static constexpr const char* Ip = "ip";

    static constexpr const char* Version = "version";
    static constexpr const char* StartVersion = "start_version";
    static constexpr const char* SessionIndex = "session_index";
    static constexpr const char* FirstSeen = "first_seen";
    static constexpr const char* Paying = "paying";
    static constexpr const char* Purchases = "purchases";
    static constexpr const char* TotalSpent = "life_time_iap_revenue";

    static constexpr const char* LibraryVersion = "library_version";
    static constexpr const char* UserEventCounter = "user_event_counter";
    static constexpr const char* CustomAnalyticsQueueSize = "ca_queue_size";
    static constexpr const char* CustomAnalyticsLastUploadError = "ca_last_upload_error";
};

}  // namespace QL
