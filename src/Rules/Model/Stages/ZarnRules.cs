using Rules.Tables;

namespace Rules.Model;

/// <summary>The mode of a stage, as a claim for its reward names it.</summary>
public enum ZarnFisrtAndRepeatMode { Zarn = 1, ZarnHell = 2 }

public enum ZarnFirstAndRepeatReward { First = 1, Repeat = 2 }

/// <summary>What the screens of Zarn foretell and its server does.</summary>
public static class ZarnRules
{
    public const int MostStars = 3, MostBoxesAtOnce = 10;

    /// <summary>Free places that a bag needs before a stage: more than any stage drops.</summary>
    public const int RoomNeeded = 7;

    public static bool IsHell(this ZarnInfo stage) => stage.m_eModeType == ModeType.ZARN_HELL;

    public static ZarnFisrtAndRepeatMode ClaimMode(this ZarnInfo stage) =>
        stage.IsHell() ? ZarnFisrtAndRepeatMode.ZarnHell : ZarnFisrtAndRepeatMode.Zarn;

    /// <summary>Claims for first and repeated clears name the difficulty one higher than everything else does.</summary>
    public static int ClaimLevel(this ZarnInfo stage) => (int)stage.m_eZarnLevel + 1;

    /// <summary>What a clear counts as in missions.</summary>
    public static AchieveType Deed(this ZarnLevel level) => AchieveType.ZARN + (int)level;

    /// <summary>One for the clear, and one for each time that it kept.</summary>
    public static int StarsFor(this ZarnInfo stage, int seconds) =>
        1 + (seconds <= stage.m_iStarValue1 ? 1 : 0) + (seconds <= stage.m_iStarValue2 ? 1 : 0);

    /// <summary>The stage so many steps on, of the same dungeon, difficulty and mode; null beyond its ends.</summary>
    public static ZarnInfo? Neighbour(this ZarnInfo stage, int step) =>
        VezTemplateManager.Zarn.GetZarnInfo(stage.m_eZarnCategory, stage.m_eZarnLevel, stage.m_eModeType, stage.m_iLevel + step);

    /// <summary>The three rewards, in the order in which they are taken.</summary>
    public static (int Stars, RewardType Type, uint Id, int Amount)[] Steps(this ZarnStarRewardInfo row) =>
    [
        (row.m_iNeedValue1, RewardType.MONEY, (uint)MoneyType.GOLD, row.m_iGold),
        (row.m_iNeedValue2, RewardType.MATERIAL, row.m_uStorageTIDRef, row.m_iStorageValue),
        (row.m_iNeedValue3, RewardType.MONEY, (uint)MoneyType.CASH_BONUS, row.m_iCashBonus),
    ];

    /// <summary>
    /// How this stage is filled on that map, and no other one is: the row of the map's group with the number of the
    /// stage behind it. Most have none.
    /// </summary>
    public static ZarnSpawnInfo? OwnWay(this ZarnInfo stage, ZarnMapInfo? map = null)
    {
        map ??= VezTemplateManager.ZarnMap.Collection.Values.First();
        var group = map.m_uZarnSpawnTGIDRef * 100 + (uint)stage.m_iLevel;
        return VezTemplateManager.ZarnSpawn.GetSpawnGroupList(group).FirstOrDefault();
    }

    /// <summary>
    /// How this stage can be filled on that map: in its own way, or else in those that the map has for just this dungeon,
    /// difficulty and mode; in all of the map's where it has none such.
    /// </summary>
    public static List<ZarnSpawnInfo> WaysToFill(this ZarnInfo stage, ZarnMapInfo map)
    {
        if (stage.OwnWay(map) is { } own)
            return [own];
        var all = VezTemplateManager.ZarnSpawn.GetSpawnGroupList(map.m_uZarnSpawnTGIDRef);
        var like = all.FindAll(row =>
            row.m_eZarnCategory == stage.m_eZarnCategory
            && row.m_eZarnLevel == stage.m_eZarnLevel
            && row.m_eModeType == stage.m_eModeType);
        return like.Count > 0 ? like : all;
    }

    /// <summary>The group of monsters of each phase, in the order in which they come.</summary>
    public static List<uint> PhaseGroups(this ZarnSpawnInfo row) =>
    [
        .. new[]
        {
            row.m_uZarnMonsterTGIDRef1, row.m_uZarnMonsterTGIDRef2, row.m_uZarnMonsterTGIDRef3, row.m_uZarnMonsterTGIDRef4,
            row.m_uZarnMonsterTGIDRef5, row.m_uZarnMonsterTGIDRef6, row.m_uZarnMonsterTGIDRef7, row.m_uZarnMonsterTGIDRef8,
            row.m_uBossSubZarnMonsterTGIDRef1, row.m_uBossSubZarnMonsterTGIDRef2,
        }.Where(group => group != 0),
    ];

    /// <summary>How many phases each gate lets in, in the order in which gates are passed.</summary>
    public static List<int> PhasesPerGate(this ZarnSpawnInfo row) =>
    [
        .. new[]
        {
            row.m_iTriggerSpawn1, row.m_iTriggerSpawn2, row.m_iTriggerSpawn3, row.m_iTriggerSpawn4, row.m_iBossTriggerSpawn,
        }.Where(count => count > 0),
    ];

    /// <summary>The tenth stage ends with the warden of its land, whatever the row says.</summary>
    public static uint BossGroup(ZarnInfo stage, ZarnMapInfo map, ZarnSpawnInfo spawn) =>
        stage.m_iLevel == 10 && map.m_eMapType is >= ThemeMapType.THEME_MAP_DESERT and <= ThemeMapType.THEME_MAP_LIGHT
            ? WardenGroup(map.m_eMapType)
            : spawn.m_uBossZarnMonsterTGIDRef;

    public static uint WardenGroup(ThemeMapType land) => ((uint)land - 1) * 100_000_000 + 101_029_900;
}
