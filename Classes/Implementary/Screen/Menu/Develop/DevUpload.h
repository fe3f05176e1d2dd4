// Uploads this device's records to the cloud, whatever the cloud holds.
#pragma once

namespace DevUpload {

void Run();  // a message box shows the result

}  // namespace DevUpload
