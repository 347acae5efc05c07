using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>The day's donations, a ladder of steps of which only the next can be taken.</summary>
public sealed class GuildDonationPopupUI : UIPopup
{
    /// <summary>One for each row of the table.</summary>
    [Content] List<GuildDonationScrollItem> m_steps = [];
    [Content] ExtendedButton m_DonateButton;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyGuildDonationPopupUI;

    protected override void OnShowPopup(object? obj) => RefreshDonationToggle();

    public override void RefreshDonation()
    {
        RefreshDonationToggle();
        Web?.ReqGetMyGuildInfo(true);
    }

    /// <summary>A new day begins with the first step.</summary>
    public override void OnResGetMyGuildInfo() => RefreshDonationToggle();

    void RefreshDonationToggle()
    {
        var table = Tables.GuildDonation;
        var done = OwnGuild.Standing.DonationStep;
        foreach (var (step, row) in m_steps.Zip(table.Collection.Values))
            step.SetInfo(row, done);
        var next = table.Collection.GetValueOrDefault((uint)done + 1);
        if ((next ?? table.Collection.Values.LastOrDefault()) is { } priced)
            m_DonateButton.SetPrice(priced.m_eDonation, priced.m_iDonationCost);
        m_DonateButton.interactable = next != null && next.m_eDonation switch
        {
            MoneyType.GOLD => MyHero.gold >= next.m_iDonationCost,
            MoneyType.CASH => VezDataManager.User.cash_point >= next.m_iDonationCost,
            _ => true,
        };
    }

    public void OnClickDonate() => Web?.ReqGuildDonation();
}

/// <summary>A step of the day's donations, and what it gives.</summary>
public sealed class GuildDonationScrollItem : Component
{
    const uint Step = 209000087, AfterStep = 209000101, Done = 209000102;

    [Content] Text m_DonationStepText, m_LockText;
    [Content] Text m_GuildCoinValueText, m_GuildExpValueText, m_GuildContributionValueText;
    [Content] Image m_DonationImage;
    [Content] GameObject m_LockObject, m_SelectObject;

    /// <param name="done">Steps of today.</param>
    public void SetInfo(GuildDonationInfo step, int done)
    {
        m_DonationStepText.Value = Words(Step, step.m_iDonationOrder);
        m_DonationImage.Sprite = Content.Load<Sprite>(step.m_szDonationIcon);
        m_GuildCoinValueText.Value = step.m_iRewardGuildCoin.ToString("N0");
        m_GuildExpValueText.Value = step.m_iRewardGuildExp.ToString("N0");
        m_GuildContributionValueText.Value = step.m_iRewardGuildContribute.ToString("N0");
        m_SelectObject.SetActive(step.m_iDonationOrder == done + 1);
        m_LockObject.SetActive(step.m_iDonationOrder != done + 1);
        m_LockText.Value = step.m_iDonationOrder <= done
            ? $"<color=Good>{Words(Done)}</color>"
            : Words(AfterStep, step.m_iDonationOrder - 1);
    }
}
