// Uploads this device's records to the cloud, whatever lies there.
#pragma once

namespace DevUpload {

void Run();  // a box tells how it went

}  // namespace DevUpload
