// The base foods that lie on each other somewhere: on a plate, in a cup, on a skewer. The machine that it
// stands on lists the dishes that it can become.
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

    const std::vector<int>& ids() const { return ids_; }  // as they arrived
    size_t size() const { return ids_.size(); }
    bool Has(int food) const;
    BaseFoodInfo* RawContainer() const;  // the food that makes it go through an oven

    int CheckMainFood(const StaticMachine& machine) const;  // the dish that it is; 0: none
    // On most machines each step must be a dish again, so large dishes are reached through smaller ones.
    bool CanPush(const StaticMachine& machine, int food) const;
    Plate With(int food) const;
    // What to draw: a dish in the order of its recipe, free places too.
    std::vector<int> Layers(const StaticMachine& machine) const;

private:
    bool LeadsToDish(const StaticMachine& machine) const;

    std::vector<int> ids_;
};

// "Image_base_food_1" and on, as far as the node has them.
std::vector<ImageView*> LayerImages(const Node* node);
void HideLayers(const Node* node);

enum class LayerLook {
    Raw,       // what still goes into an oven looks so
    Served,    // all of it is done
    Showcase,  // done, and of the top level
    Charring
};
// Stacks the layers on the node's images, each by the thickness of the one below.
void DrawLayers(const Node* node, const std::vector<int>& ids, LayerLook look);
