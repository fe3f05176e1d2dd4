// Passes one event on to outside services: analytics, the flow of resources, and attribution.
#pragma once

class GrowthFeature;
struct GrowthFeatureData;

void ForwardFeature(const GrowthFeature& feature, const GrowthFeatureData& event, bool with_global_params);
