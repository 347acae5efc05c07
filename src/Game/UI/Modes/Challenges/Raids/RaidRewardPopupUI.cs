/*
 * Shows what a raid level gives, with one gauge for its first-time missions and one for repeated
 * wins. RaidLobby calls SetInfo for the chosen level and after each refresh. OnClickRepeatReward
 * uses the row kept there to ask for the repeat reward, or says how many wins it takes.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>How much of something is done, as a bar with its numbers. The cell Challenge/Gauge is one.</summary>
[Record]
public sealed class RaidGauge
{
    [Content] Slider m_bar = null!;
    [Content] Text m_txtCount = null!;

    public void Show(int done, int all)
    {
        // The cast keeps the fraction: 3 of 4 gives 0.75. More than all stays at 1, though the
        // text still says 5/4, and a total of 0 leaves the bar empty instead of dividing by zero.
        m_bar.Value = all > 0 ? Math.Min(1, done / (float)all) : 0;
        m_txtCount.Value = $"{done}/{all}";
    }
}

/// <summary>What one level of a raid gives: each time, for its missions, and for coming back.</summary>
public sealed class RaidRewardPopupUI : Component
{
    const uint WinsNeeded = 252020017;

    [Content] Text m_txtRewardTitle, m_txtSubtitle, m_txtRewardGoldValue, m_txtRewardEXPValue;
    [Content] Image m_imgBoss;
    [Content] RaidGauge m_cFirstQuestCount = new(), m_cRepeatQuestCount = new();
    [Content] GameObject m_goFirstQuestBadge, m_goRepeatQuestBadge;
    [Content] List<RewardItem> m_listIconModule = [];

    RaidInfo m_cRaidInfo = null!;

    /// <summary>
    /// Read from the hero each time, so gauge, badge and click go by the current count. It needs
    /// the row that SetInfo keeps.
    /// </summary>
    int Clears => MyHero.GetRaidClearCount(m_cRaidInfo.m_uID);

    public static string NameOf(RaidInfo raid)
    {
        // The cast relies on RaidLevel and ZarnLevel using the same numbers for the same levels.
        var level = GameData.GetRaidlevelText((ZarnLevel)raid.m_eRaidLevel);
        return $"{TemplateExtension.GetText(raid.m_uNameStringTIDRef)} [{level}]";
    }

    public void SetInfo(RaidInfo raid)
    {
        m_cRaidInfo = raid;
        m_txtRewardTitle.Value = NameOf(raid);
        m_txtSubtitle.SetText(raid.m_uTitleStringTIDRef);
        CommonUtil.SetIcon(raid.m_szCardResource, m_imgBoss);
        m_txtRewardGoldValue.Value = CommonUtil.Amount(raid.m_iGold);
        m_txtRewardEXPValue.Value = CommonUtil.Amount(raid.m_iExp);
        var rewards = Tables.RewardInfo.GetRewardInfos(raid.m_uRewardInfoTGIDRef);
        RewardItem.Fill(m_listIconModule, [.. rewards.Select(row => new RewardInfo(row, 0))]);

        m_cRepeatQuestCount.Show(Clears, ChallengeRules.ClearsForReward);
        m_goRepeatQuestBadge.SetActive(Clears >= ChallengeRules.ClearsForReward);
        var missions = MyHero.GetRaidMissionList(raid.m_uRaidMissionTGIDRef);
        // The total comes from the table, not from the hero's list, so it is right even while that
        // list is empty: 0/4, say, and not 0/0.
        var all = Tables.RaidMission.GetRaidMissionGroup(raid.m_uRaidMissionTGIDRef).Count;
        m_cFirstQuestCount.Show(missions.Count(one => one.IsCleared), all);
        // The badge stands for a reward that is waiting: one mission cleared but not yet claimed
        // is enough.
        m_goFirstQuestBadge.SetActive(missions.Exists(one => one is { IsCleared: true, IsRewardDone: false }));
    }

    public void OnClickRepeatReward()
    {
        if (Clears >= ChallengeRules.ClearsForReward)
            Web?.ReqRaidRepeatCountReward(m_cRaidInfo.m_uID);
        else
            MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(WinsNeeded, ChallengeRules.ClearsForReward));
    }
}
