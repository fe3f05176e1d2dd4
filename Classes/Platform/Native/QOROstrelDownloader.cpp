#include "Platform/Native/QOROstrelDownloader.h"

#include "Core/ZRJSONUtils.h"
#include "Platform/AndroidCallStaticMethod.h"
#include "Platform/PlatformCallbackManager.h"

namespace {

using Host = AndroidCallStaticMethod;
using Downloader = QOROstrelDownloader;

const char kDownloader[] = "com/orvane/tessmoor/bridge/ostrel/OstrelDownloader";

Downloader::Listeners& Current() {
    static Downloader::Listeners listeners;
    return listeners;
}

Downloader::Task TaskOf(const Value& json) {
    Downloader::Task task{.id = json["id"].AsInt(),
                          .taskId = json["taskId"].AsText(),
                          .resourcePath = json["resourcePath"].AsText(),
                          .outputDir = json["outputDir"].AsText(),
                          .status = json["status"].AsText(),
                          .retryCount = json["retryCount"].AsInt(),
                          .nextRetryTime = json["nextRetryTime"].AsInt(),
                          .cdnCount = json["cdnCount"].AsInt(),
                          .loadCdn = json["loadCdn"].AsText(),
                          .isFirst = json["isFirst"].IsNone() ? -1 : json["isFirst"].AsInt()};
    for (const Value& cdn : json["cdnUrls"].AsList())
        task.cdnUrls.push_back({cdn["cdn"].AsText(), cdn["count"].AsInt()});
    return task;
}

void Hear(const Value& event) {
    if (event["task"].IsNone()) return;
    const Downloader::Listeners on = Current();
    const Downloader::Task task = TaskOf(event["task"]);
    const std::string name = event["name"].AsText();
    const Value &response = event["taskResponse"], &error = event["downloaderError"];
    if (name == "onCreateTask" && on.created)
        on.created(task, {response["Code"].AsInt(), response["Msg"].AsText()});
    if (name == "onDownloadStart" && on.start) on.start(task);
    if (name == "onDownloadProgress" && on.progress)
        on.progress(task, event["totalSize"].AsLong(), event["loadedSize"].AsLong());
    if (name == "onDownloadSuccess" && on.success)
        on.success(task, event["fileSavePath"].AsText(), event["cdn"].AsText(),
                   event["downloadSize"].AsLong());
    if (name == "onDownloadFail" && on.fail)
        on.fail(task, {error["responseCode"].AsInt(), error["cdn"].AsText(), error["code"].AsInt(),
                       error["msg"].AsText()});
}

void Create(const char* method, Value::Map request, const std::vector<Downloader::Cdn>& cdns) {
    Value::List urls;
    for (const Downloader::Cdn& cdn : cdns)
        urls.push_back(Value::Map{{"cdn", cdn.cdn}, {"count", cdn.count}});
    request["cdnUrls"] = urls;
    Host::callVoidWithString(kDownloader, method, ZRJSONUtils::ValueMapToJSONString(request));
}

}  // namespace

void QOROstrelDownloader::initSDK(int a, int b, Listeners listeners) {
    Current() = std::move(listeners);
    Host::callVoidWithIntIntInt(kDownloader, "initSDK", a, b, PlatformCallbackManager::BindCallback(Hear));
}

void QOROstrelDownloader::createDownloadTask(text resource, const std::vector<Cdn>& cdns) {
    Create("createDownloadTask", {{"resourcePath", resource}}, cdns);
}
void QOROstrelDownloader::createDownloadTaskWithOutputDir(text resource, const std::vector<Cdn>& cdns,
                                                          text folder) {
    Create("createDownloadTaskWithOutputDir", {{"resourcePath", resource}, {"outputDir", folder}}, cdns);
}

int QOROstrelDownloader::deleteTaskById(text task) {
    return Host::callIntWithString(kDownloader, "deleteTaskById", task);
}
int QOROstrelDownloader::deleteTasksByResourcePath(text resource) {
    return Host::callIntWithString(kDownloader, "deleteTasksByResourcePath", resource);
}
bool QOROstrelDownloader::isNetworkAvailable() {
    return Host::callBoolWithVoid(kDownloader, "isNetworkAvailable");
}
