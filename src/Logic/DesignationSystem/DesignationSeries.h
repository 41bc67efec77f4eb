#pragma once

#include <array>

namespace qelvo {

struct DesigSeriesData {
    int seriesId = 0;
    int exp = 0; // within the level
    int level = 1;
};

/// How far the player is in each series of titles; the series are 1 to 3.
class DesignationSeries {
public:
    /// An unknown series is at level 1.
    DesigSeriesData getDesigSeriesData(int seriesId) const {
        return isKnown(seriesId) ? series[seriesId - 1] : DesigSeriesData();
    }
    /// Does nothing for an unknown series.
    void setDesigSeriesData(const DesigSeriesData& data) {
        if (isKnown(data.seriesId))
            series[data.seriesId - 1] = data;
    }

private:
    static constexpr int count = 3;
    static bool isKnown(int seriesId) { return seriesId >= 1 && seriesId <= count; }

    std::array<DesigSeriesData, count> series = {{{1}, {2}, {3}}};
};

} // namespace qelvo
