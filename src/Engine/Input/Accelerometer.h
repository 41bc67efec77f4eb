#pragma once

#include <vector>

namespace qelvo::engine {

class Layer;

/// In units of g.
struct Acceleration {
    double x = 0, y = 0, z = 0;
};

/// Hands the device's accelerations to the layers that want them.
class Accelerometer {
public:
    void add(Layer* layer);
    void remove(Layer* layer);
    /// The sensor need not run while nobody listens.
    bool isWanted() const { return !layers_.empty(); }

    /// Seconds between two readings, as the layers want them. The platform is to ask, and to set its sensor.
    double getInterval() const { return interval_; }
    void setInterval(double seconds) { interval_ = seconds; }

    void read(const Acceleration& acceleration);

private:
    std::vector<Layer*> layers_;
    double interval_ = 0.1;
};

} // namespace qelvo::engine
