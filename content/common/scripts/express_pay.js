// Diamonds for entering a mission without the vitality or the entries for it. Each payment of the day makes
// the next one dearer. -1: no more today. -2: vitality for this mission is not for sale.

function get_normal_mission_vp_cost_diamond(paidTimes, vpCost) {
    return paidTimes >= 10 ? -1 : vpCost * (1 + paidTimes);
}

function get_activity_mission_vp_cost_diamond(paidTimes, vpCost) {
    if (vpCost > 20)
        return -2;
    return paidTimes >= 3 ? -1 : 2 * vpCost * (1 + paidTimes);
}

function get_activity_mission_limit_cost_diamond(paidTimes) {
    return paidTimes >= 3 ? -1 : 30 * (1 + paidTimes);
}
