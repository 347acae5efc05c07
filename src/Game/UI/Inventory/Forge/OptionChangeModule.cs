using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// Throws one random option of a piece anew, for gold or a ticket. From then on it is only that one which can be
/// changed.
/// </summary>
public sealed class OptionChangeModule : EnhanceBaseModule
{
    const uint ChooseOne = 207020011, OnlyThatOne = 207090016, NoOptions = 207020050, NoneChosen = 207020056;
    const uint UseTicket = 207020012, Change = 207020057, GoneForGood = 207020058;

    [Content] Text m_txtAdvice, m_txtTickets;

    /// <summary>For each option its toggle, its line, and the effect of a change.</summary>
    [Content] List<Toggle> m_liToggle = [];

    [Content] List<RandomOptionItem> m_liCurrentOptions = [];
    [Content] List<EffectSpot> m_changeEffects = [];
    [Content] Toggle m_tglFreeTicket;

    int m_iOptionIndex => m_liToggle.FindIndex(toggle => toggle.IsOn);
    bool m_useFreeTicket => m_tglFreeTicket.IsOn;
    static CommonMaterial? m_ticketData =>
        MyHero.GetMaterial<CommonMaterial>(MaterialMainType.COMMON, MaterialSubType.FREE_OPTION);
    int m_iPrice =>
        m_useFreeTicket || Target is not { } item ? 0 : Forge.OptionChangePrice(item.context, item.OptionChangeCount);

    public override void OnEnter()
    {
        base.OnEnter();
        m_liToggle.ForEach(toggle => toggle.IsOn = false);
    }

    /// <summary>The server has changed it.</summary>
    public void ReflashInfo()
    {
        OnRefresh();
        if (m_iOptionIndex >= 0)
            m_changeEffects[m_iOptionIndex].Play();
    }

    protected override void Draw(ItemData item)
    {
        var wasChanged = item.OptionChangeCount > 0;
        for (var i = 0; i < m_liToggle.Count; i++)
        {
            m_liToggle[i].Show(i < item.options.Count);
            m_liToggle[i].Interactable = !wasChanged || i == item.ChangeOption;
            if (wasChanged)
                m_liToggle[i].IsOn = i == item.ChangeOption;
        }
        ItemSetting.SetRandomOption(item, m_liCurrentOptions);
        if (item.options.Count == 0)
            m_txtAdvice.SetText(NoOptions);
        else
            m_txtAdvice.SetText(wasChanged ? OnlyThatOne : ChooseOne);

        SetUseTicket();
        OnLiveChangePrice();
    }

    void SetUseTicket()
    {
        var tickets = m_ticketData?.Count ?? 0;
        m_tglFreeTicket.Show(tickets > 0);
        m_tglFreeTicket.IsOn &= tickets > 0;
        m_txtTickets.Value = $"{TemplateExtension.GetText(UseTicket)} ({tickets})";
    }

    public void OnLiveChangePrice()
    {
        m_btnConfirm.SetPrice(MoneyType.GOLD, m_iPrice);
        m_btnConfirm.interactable = m_iOptionIndex >= 0;
    }

    public void OnUIClickChangeOption()
    {
        var option = m_iOptionIndex;
        var isFree = m_useFreeTicket;
        if (Target is not { } item
            || Refuse.If(item.options.Count == 0, NoOptions)
            || Refuse.Gold(m_iPrice)
            || Refuse.If(option < 0, NoneChosen))
            return;
        Deal.AskToPay(Change, GoneForGood, MoneyType.GOLD, m_iPrice,
            () => Web?.ReqChangeOption(item.item_idx, option, isFree));
    }
}
