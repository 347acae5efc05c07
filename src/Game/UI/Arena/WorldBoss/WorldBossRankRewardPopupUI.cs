using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>
/// What a week against Erenos pays: by the hero's place, and by how often its guild has fought. True opens the guild's
/// table.
/// </summary>
public sealed class WorldBossRankRewardPopupUI : UIPopup
{
    enum Table { Ranks, Guild }

    [Content] TabRow m_tabs;
    [Content] ListModule<BaseStandardContext> m_scrollModule = new();
    [Content] GameObject m_GuildRewardDesc;

    bool isListening;

    public override PopupUIType GetPopupUIType() => PopupUIType.WorldBossReward;

    public static void Open(bool isOfGuild) => Bus?.ShowHighPopupUI(PopupUIType.WorldBossReward, isOfGuild);

    protected override void OnShowPopup(object? obj)
    {
        if (!isListening)
            m_tabs.Listen<Table>(Turn);
        isListening = true;
        m_scrollModule.OnEnter();
        Turn(obj is true ? Table.Guild : Table.Ranks);
    }

    void Turn(Table to)
    {
        m_tabs.Show(to);
        m_GuildRewardDesc.SetActive(to == Table.Guild);
        m_scrollModule.Show(to == Table.Guild
            ? [.. Tables.WorldBossGuildReward.Collection.Values]
            : [.. Tables.WorldBossRank.Collection.Values]);
    }

    protected override void OnHidePopup() => m_scrollModule.OnDispose();

    protected override void OnFrame() => m_scrollModule.OnUpdate();
}

public sealed class WorldBossRankRewardItem : BaseScrollItem
{
    const uint Medals = 3;

    [Content] Image m_RankIcon, m_RewardIcon;
    [Content] Text m_RankText, m_RewardCountText;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is WorldBossGuildRewardInfo step)
            Set(0, step.m_uNameStringTIDRef, MoneyType.GOLD, step.m_iGold);
        else if (data is WorldBossRankInfo places)
            Set(places.m_uID <= Medals ? places.m_uID : 0, places.m_uNameStringTIDRef, MoneyType.CASH, places.m_iRewardValue);
    }

    void Set(uint medal, uint name, MoneyType money, int amount)
    {
        m_RankIcon.Show(medal != 0);
        m_RankText.Show(medal == 0);
        if (medal != 0)
            m_RankIcon.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>($"UI/UI_WorldBoss/Icon_WorldBoss_Rank_{medal}");
        m_RankText.SetText(name);
        m_RewardIcon.Sprite = Tables.Money.GetMoneyIcon(money);
        m_RewardCountText.Value = amount.ToString("N0");
    }
}
