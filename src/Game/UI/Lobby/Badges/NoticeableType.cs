namespace Game.UI.Lobby;

/// <summary>
/// All that can wait for the player. A name is an address in the tree of badges, and so is each beginning of it that ends
/// before a "_": "Hero_Core" is lit while one of the two below it is. <see cref="BadgeRules"/> says when each one is.
/// </summary>
public enum NoticeableType
{
    World_Story,
    World_Zarn_Ovrinbox_Old, World_Zarn_Ovrinbox_Basic, World_Zarn_Ovrinbox_Well, World_Zarn_Ovrinbox_Golden, World_Zarn_Ovrinbox_Mystic,
    World_Zarn_First_Normal_Normal, World_Zarn_First_Normal_Expert, World_Zarn_First_Normal_Master,
    World_Zarn_First_Hell_Normal, World_Zarn_First_Hell_Expert, World_Zarn_First_Hell_Master,
    World_Zarn_Second_Normal_Normal, World_Zarn_Second_Normal_Expert, World_Zarn_Second_Normal_Master,
    World_Zarn_Second_Hell_Normal, World_Zarn_Second_Hell_Expert, World_Zarn_Second_Hell_Master,
    World_Zarn_Third_Normal_Normal, World_Zarn_Third_Normal_Expert, World_Zarn_Third_Normal_Master,
    World_Zarn_Third_Hell_Normal, World_Zarn_Third_Hell_Expert, World_Zarn_Third_Hell_Master,
    World_Zarn_Reward_First_Normal_Normal, World_Zarn_Reward_First_Normal_Expert, World_Zarn_Reward_First_Normal_Master,
    World_Zarn_Reward_Second_Normal_Normal, World_Zarn_Reward_Second_Normal_Expert, World_Zarn_Reward_Second_Normal_Master,
    World_Zarn_Reward_Third_Normal_Normal, World_Zarn_Reward_Third_Normal_Expert, World_Zarn_Reward_Third_Normal_Master,
    World_Zarn_Reward_First_Hell_Normal, World_Zarn_Reward_First_Hell_Expert, World_Zarn_Reward_First_Hell_Master,
    World_Zarn_Reward_Second_Hell_Normal, World_Zarn_Reward_Second_Hell_Expert, World_Zarn_Reward_Second_Hell_Master,
    World_Zarn_Reward_Third_Hell_Normal, World_Zarn_Reward_Third_Hell_Expert, World_Zarn_Reward_Third_Hell_Master,

    Challenge_Raid_Reward_100_Normal, Challenge_Raid_Reward_100_Expert, Challenge_Raid_Reward_100_Master,
    Challenge_Raid_Reward_200_Normal, Challenge_Raid_Reward_200_Expert, Challenge_Raid_Reward_200_Master,
    Challenge_Raid_Reward_300_Normal, Challenge_Raid_Reward_300_Expert, Challenge_Raid_Reward_300_Master,
    Challenge_Raid_Reward_900_Normal, Challenge_Raid_Reward_900_Expert, Challenge_Raid_Reward_900_Master,
    Challenge_Raid_Reward_10000_Normal, Challenge_Raid_Reward_10000_Expert, Challenge_Raid_Reward_10000_Master,
    Challenge_Daily_Available,

    Battle_Duel_Reward_Daily, Battle_Duel_Reward_League,
    Battle_Team_Reward_Daily, Battle_Team_Reward_League,
    Battle_Syncduel_Reward_Daily, Battle_Syncduel_Reward_League,
    WorldBoss_Reward_Lank, WorldBoss_Reward_Guild,

    Mail,
    Notification,
    SideMenu_Attendance,
    Event_PointShop, Event_Attendance7, Event_Attendance14, Event_Attendance21, Event_Journey, Event_Play,
    LoginReward,

    Hero_Equip_New_Weapon, Hero_Equip_New_Armor, Hero_Equip_New_Accessory,
    Hero_Costume_New_Weapon, Hero_Costume_New_Armor,
    Hero_Follower_Summonable, Hero_Follower_Promotable,
    Hero_Core_New, Hero_Core_Compose,
    Hero_Rune_New,
    Hero_Skill_Active_Upgradable_Active1, Hero_Skill_Active_Upgradable_Active2, Hero_Skill_Active_Upgradable_Unique,
    Hero_Skill_Active_Acquirable_Active1, Hero_Skill_Active_Acquirable_Active2,
    Hero_Skill_Passive_Upgrade_Passive1, Hero_Skill_Passive_Upgrade_Passive2,
    Hero_Skill_Rage_Upgrade,
    Hero_Storage_New_Material, Hero_Storage_New_Randombox,
    Hero_Possession_Summonable, Hero_Possession_Promotable, Hero_Possession_Awakable,

    Gacha_Equip_FreeUse, Gacha_Equip_Single, Gacha_Equip_Multiple,
    Gacha_Costume_Single, Gacha_Costume_Multiple,
    Gacha_Soulstone_FreeUse, Gacha_Soulstone_Single, Gacha_Soulstone_Multiple,

    Mission_Completable_Achieve,
    Mission_Completable_Quest_Daily, Mission_Completable_Quest_Weekly, Mission_Completable_Quest_Monthly, Mission_Completable_Quest_Guild,
    Mission_Accomplishable_Quest_Daily, Mission_Accomplishable_Quest_Weekly, Mission_Accomplishable_Quest_Monthly,
    Mission_Accomplishable_Quest_Guild,

    Guild_Attendance,
    FollowerRequest_Completable,
    Friend_Present_AllowSend, Friend_Present_AllowReceive,
    Friend_Accept,
    Frient_Request,

    Codex_Reward_Equip_Normal_Normal, Codex_Reward_Equip_Normal_Magic, Codex_Reward_Equip_Normal_Rare, Codex_Reward_Equip_Normal_Hero,
    Codex_Reward_Equip_Normal_Legendary, Codex_Reward_Equip_Normal_Ancient,
    Codex_Reward_Equip_Set_Normal, Codex_Reward_Equip_Set_Magic, Codex_Reward_Equip_Set_Rare, Codex_Reward_Equip_Set_Hero,
    Codex_Reward_Equip_Set_Legendary, Codex_Reward_Equip_Set_Ancient,
    Codex_Reward_Equip_Unique_Normal, Codex_Reward_Equip_Unique_Magic, Codex_Reward_Equip_Unique_Rare, Codex_Reward_Equip_Unique_Hero,
    Codex_Reward_Equip_Unique_Legendary, Codex_Reward_Equip_Unique_Ancient,
    Codex_Reward_Costume_Normal, Codex_Reward_Costume_Magic, Codex_Reward_Costume_Rare, Codex_Reward_Costume_Hero,
    Codex_Reward_Costume_Legendary, Codex_Reward_Costume_Ancient,

    Shop_Special_Monthly01Tap, Shop_Special_Monthly02Tap, Shop_Special_CharacterLevel01Tap,
    MainQuest_Lobby,
    Chat,
}
