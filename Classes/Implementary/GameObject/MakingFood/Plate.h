// The base foods that lie on each other somewhere: on a plate, in a cup, on a skewer. The machine under the
// plate lists the dishes that they can become.
#pragma once

#include <functional>
#include <vector>

class BaseFoodInfo;
class ImageView;
class MainFoodInfo;
class Node;
class StaticMachine;
class StaticRes;

class Plate {
public:
    Plate() = default;
    explicit Plate(const MainFoodInfo& dish);

    const std::vector<int>& ids() const { return ids_; }  // in the order of their arrival
    size_t size() const { return ids_.size(); }
    bool Has(int food) const;
    BaseFoodInfo* RawContainer() const;  // the food that has to go into an oven with the plate, or null

    int CheckMainFood(const StaticMachine& machine) const;  // the dish that the foods make up; 0 if none
    // On most machines the plate must be a dish after each food, so large dishes grow from smaller ones.
    bool CanPush(const StaticMachine& machine, int food) const;
    Plate With(int food) const;
    // The foods to draw: those of a dish in the order of its recipe, with 0 for a free layer.
    std::vector<int> Layers(const StaticMachine& machine) const;

private:
    bool LeadsToDish(const StaticMachine& machine) const;

    std::vector<int> ids_;
};

// The node's images "Image_base_food_1", "Image_base_food_2" and so on.
std::vector<ImageView*> LayerImages(const Node* node);
void HideLayers(const Node* node);

enum class LayerLook {
    Raw,       // food that still goes into an oven is shown raw
    Served,    // all food is shown cooked
    Showcase,  // cooked, in the pictures of the top level
    Charring
};
// Draws the foods `ids` in the node's images, each raised by the thickness of the food below.
void DrawLayers(const Node* node, const std::vector<int>& ids, LayerLook look);
