using Rules.Matches;
using Rules.Tables;

namespace Rules.Model;

/// <summary>What counts for a quest, and when there is one.</summary>
public static class QuestRules
{
    static readonly Dictionary<AchieveType, QuestType> kinds = new()
    {
        [AchieveType.STORY] = QuestType.STORY_COMPLETE,
        [AchieveType.ZARN] = QuestType.ZARN_COMPLETE,
        [AchieveType.RAID] = QuestType.RAID_COMPLETE,
        [AchieveType.DAILYINVASION] = QuestType.DAILYINVASION_COMPLETE,
        [AchieveType.PVP] = QuestType.PVP_COMPLETE,
        [AchieveType.BATTLE_TEAM] = QuestType.BATTLE_TEAM_COMPLETE,
        [AchieveType.EQUIP_ENCHANT] = QuestType.EQUIP_ENCHANT,
        [AchieveType.EQUIP_BREAK] = QuestType.EQUIP_BREAK,
        [AchieveType.EQUIP_SELL] = QuestType.EQUIP_SELL,
        [AchieveType.GOLD_USE] = QuestType.GOLD_USE,
        [AchieveType.CASH_USE] = QuestType.CASH_USE,
        [AchieveType.STAMINA_BUY] = QuestType.STAMINA_BUY,
        [AchieveType.DAILYQUESTS_COMPLETE] = QuestType.DAILYQUEST_COMPLETE,
        [AchieveType.WEEKLYQUESTS_COMPLETE] = QuestType.WEEKLYQUEST_COMPLETE,
    };

    /// <summary>The quests that a deed counts for; NONE for most deeds.</summary>
    public static QuestType KindOf(AchieveType deed) => kinds.GetValueOrDefault(deed);

    public static bool IsCounted(QuestType kind) => kind == QuestType.QUEST_COMPLETE || kinds.ContainsValue(kind);

    /// <summary>The quests that a hero can do by now, and doesn't have yet.</summary>
    public static List<QuestInfo> DueFor(OvrinCommon.Hero hero) =>
    [
        .. VezTemplateManager.Quest.Collection.Values.Where(row => row.m_bIsProgress
            && hero.QuestList.Values.All(quest => quest.QuestId != row.m_uID)
            && CanDo(hero, row.m_eQuestType)),
    ];

    static bool CanDo(OvrinCommon.Hero hero, QuestType kind)
    {
        var opener = (int)OpensWith(kind);
        return opener == 0 || hero.ZarnStageInfoMap.ContainsKey(opener);
    }

    /// <summary>The stage of Zarn that opens the place where such a quest is done; 0 for what a new hero can do.</summary>
    public static uint OpensWith(QuestType kind) => kind switch
    {
        QuestType.RAID_COMPLETE => VezTemplateManager.RaidTemplate.Collection.Values.First().m_uOpenZarnTIDRef,
        QuestType.DAILYINVASION_COMPLETE => VezTemplateManager.DailyInvasion.Collection.Values.First().m_uOpenZarnTIDRef,
        QuestType.PVP_COMPLETE => MatchRules.RowOf(BattleType.DUEL).m_uOpenZarnTIDRef,
        QuestType.BATTLE_TEAM_COMPLETE => MatchRules.RowOf(BattleType.TEAM).m_uOpenZarnTIDRef,
        _ => 0,
    };
}
