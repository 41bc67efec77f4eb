#include "Logic/UI/Classes/LayoutClasses.h"

namespace qelvo {

namespace {

constexpr const char* names[] = {"ZqSprite", "UIStyleLabelTTF", "UIMessage", "UIBasecamp", "UITableView",
    "UIIcon", "UIIconSkill", "UIPetImage", "UICellMsg", "UICellAwards", "UITurntable", "UIActiveBeauty",
    "UIControlButton", "UISoulBar", "UIArenaNode", "UICellArena", "UICellArenaAward", "UICellCounter",
    "UICellSweepAward", "UIPlayerProperty", "UIStarBar", "UIMissionChapter", "UIAwards", "UISectionDetail",
    "UIAwardBar", "UIPlayerPortrait", "UIProgressBar", "UINpcExpBar", "UIIconRevenge", "UIFightScene",
    "UIMsgBox", "UISkill", "UIPropertyBar", "UIPropertyChangeBar", "UIPetDetail", "UIResBarCoin",
    "UIResBarVipDiamond", "UILogin", "UILoading", "UISetting", "UICellRank", "UICellRankAward", "UIRank",
    "UICreditExchange", "UICreditGet", "UICellRecharge", "UIInputMsg", "UIGuideHint", "NearbyPlayerIcon",
    "UIAbilityBar", "UIPageBar", "UIAlbum", "UICellVipExchange", "UICellVipPrivilege", "UICellVipRecharge",
    "UIExchangePetResult", "UILotteryCtrl", "UIRename", "UIHelp", "UIAnnouncement", "UIIconGender",
    "UISelectEnemyType", "UISelectSelfBuff", "UICellCreditExchange", "UIMainMenu", "UIMenuGroup",
    "UITopInfoBar", "UIResBarVitalityPoint", "UIResBarConquerPoint", "UILevelBar", "UITurnOver",
    "UIPropertyBarCommon", "UICellPetCommon", "UIPetDetailSale", "UICellAbility", "UICellSkill",
    "UIPetDetailInfo", "UISkillRelyLine", "UISkillNode", "UISkillContractNode", "UISkillTree",
    "UISkillGroove", "UICharacterSkill", "UITeam", "UITeamCtrl", "UICellSettings", "UIVipPrivilege",
    "UICellPetLottery", "UIPetLotteryResult", "UIPetLotteryPetDetail", "UICellPetDetail",
    "UIPetLotteryResultCard", "UICellPlayer", "UIPlayerList", "UIPlayerDetailCtrl", "UICellChat", "UISocial",
    "UIPlayerDetail", "UIChat", "UITouchLayer", "UISureSaleNpc", "UINearbyPlayerList", "UISearchNearbyPlayer",
    "UIBattleResult", "UICellRankAvatar", "UIRankAvatar", "UICellTask", "UIJumpNumber", "UIMissionNameCard",
    "UIMissionDetail", "UIMissionPreviewPetAvatar", "UICellMissionPreviewPet", "UICellMissionStarCondition",
    "UICellReputation", "UIMissionAwardResourceBar", "UIMissionSectionIcon", "UITaskProgress",
    "UIMissionBuffIcon", "UITaskReward", "UIUpgradePet", "UIEvolvePet", "UISelectBox", "UIPlotDialog",
    "UIPetFigure", "UILayer", "UIPetHandIn", "UIFlyNode", "UILabelTTF", "UITasks", "UITips", "UITaskBag",
    "UICellTaskBag", "UITaskHintIcon", "UINetwork", "UIMissionStarbar", "UIHDAvatar", "UIStarPetAward",
    "UINearbyPlayerAvatarPanel", "UINearbyPlayerPanelAvatar", "UICellNearbyPlayerAvatar",
    "UISuperiorSubordinateTag", "UIPetManualCard", "UICellPetManual", "UIPetManual", "UIPetManualEvolve",
    "UICellVideoPlayer", "UIPlayerSkill", "UITeamVideo", "UIStrategyVideo", "UIClipNode", "UINodeRGBA",
    "UIFightEnemyConqueror", "UIUnlock", "UIArenaEnter", "UIArena", "UITeamDetail", "UIPullDownMenu",
    "UIRoleUpgrade", "ClipNode", "UIStarDiagram", "UIReputation", "UIPetEvolveSuccess", "UIIncidentSelect",
    "UIPetFoster", "UICellPetManualHead", "UIMissionDetailCloudMask", "UIArenaAward", "UICellZoneList",
    "UITaskBubble", "UIIconCellInfo", "UIExchangeCode", "UIPetSkillIcon", "UIPetMarket", "UIJump",
    "UIPetSkillIcons", "UIDiamondMall", "UICellGoods", "UIGoodsPanel", "UIGoodsContainer", "UIAutoLayout",
    "UIPetObtain", "UIRankDesc", "UICellRankDesc", "UIBeatsNumber", "UIDiamondButton", "UIReputationBar",
    "UIReputationBox", "UIExpandableView", "UICellDaily", "UICarnivalDaily", "UISignIn", "UICellSignIn",
    "UISignInAward", "UIBossSelection", "UIProgress", "UICarnivalAwardBoxBar", "UICellVipIcon",
    "UIVipPrivilegeNode", "UICellVipPrivileges", "UIVipPrivileges", "UIAwardList", "UISweepSelect",
    "UISweepAward", "UIMissionEndless", "UIAwardTips", "UICarnivalBox", "UIEndlessMissionAwards",
    "UICellAwardList", "UICarnivalReward", "UICellOpenServer", "UICellSoulGet", "UICellSoulSend",
    "UIExchangeSoul", "UIPetFosterFigure", "UICellPetFosterFigure", "UIDischarge", "UIDischargeProduct",
    "UICellCarnivalCommon", "UICarnivalCommon", "UICarnivalEnter", "UICellDesig", "UICellDesigFigure",
    "UICellDesigSpecial", "UIDesignation", "UIFirstRecharge", "UIProclamation", "UICellProclamation",
    "UICtrlWorldBossChallenge", "UIWorldBossChallenge", "UICellWorldBossPlayerDetail",
    "UICellWorldBossPlayerInfo", "UIWorldBossPlayerInfo", "UILegionWar", "UICellLegionRank",
    "UILegionWarAwards", "UICellLegionWarAward", "UIWorldBossRank", "UICellWorldBossRank",
    "UILegionSelectBuff", "UITeamExtraProperty", "UIFriend", "UIFriendList", "UICellFriend",
    "UIWorldBossBuyTimes", "UIWorldBossRankAward", "UICellWorldBossRankAward", "UIDesignationBar",
    "UICarnivalStam", "UICellTaskProgress", "UICellTaskProgressInMission", "UINameSpecialLogin",
    "UIAppleLogin", "UIPapaMain", "UIPapaLottery"};

} // namespace

std::span<const char* const> layout_class_names() {
    return names;
}

void createWndLoader(engine::LoaderLibrary& library) {
    add_framework_classes(library);
    add_shell_classes(library);
    add_main_screen_classes(library);
    add_pets_classes(library);
    add_fights_classes(library);
    add_team_classes(library);
    add_missions_classes(library);
    add_streets_classes(library);
    add_tasks_classes(library);
    add_arena_classes(library);
    add_carnival_classes(library);
    add_social_classes(library);
    add_ranks_classes(library);
    add_shop_classes(library);
}

void registerWndLoader(engine::LoaderLibrary& library) {
    engine::LoaderLibrary loaderList;
    createWndLoader(loaderList);
    for (const char* name : names)
        if (engine::NodeLoader* loader = loaderList.find(name))
            library.add(name, loader);
}

} // namespace qelvo
