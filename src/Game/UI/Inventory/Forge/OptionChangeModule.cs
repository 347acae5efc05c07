using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;
using OvrinCommon;

namespace Game.UI.Inventory;

/// <summary>Throws one random option of a piece anew, for gold or a ticket. From then on it is only that one which can be changed.</summary>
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

    int OptionIndex => m_liToggle.FindIndex(toggle => toggle.IsOn);
    int Price => m_tglFreeTicket.IsOn || Target is not { } item ? 0 : Forge.OptionChangePrice(item.context, item.OptionChangeCount);

    public override void OnEnter()
    {
        base.OnEnter();
        m_liToggle.ForEach(toggle => toggle.IsOn = false);
    }

    /// <summary>The server has changed it.</summary>
    public void ReflashInfo()
    {
        OnRefresh();
        if (OptionIndex >= 0)
            m_changeEffects[OptionIndex].Play();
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
        m_txtAdvice.SetText(item.options.Count == 0 ? NoOptions : wasChanged ? OnlyThatOne : ChooseOne);

        var tickets = Hero.GetMaterial<CommonMaterial>(MaterialMainType.COMMON, MaterialSubType.FREE_OPTION)?.Count ?? 0;
        m_tglFreeTicket.Show(tickets > 0);
        m_tglFreeTicket.IsOn &= tickets > 0;
        m_txtTickets.Value = $"{TemplateExtension.GetText(UseTicket)} ({tickets})";
        OnLiveChangePrice();
    }

    public void OnLiveChangePrice()
    {
        m_btnConfirm.SetPrice(MoneyType.GOLD, Price);
        m_btnConfirm.interactable = OptionIndex >= 0;
    }

    public void OnUIClickChangeOption()
    {
        var (option, isFree) = (OptionIndex, m_tglFreeTicket.IsOn);
        if (Target is not { } item || Refuse.If(item.options.Count == 0, NoOptions) || Refuse.Gold(Price) || Refuse.If(option < 0, NoneChosen))
            return;
        Deal.AskToPay(Change, GoneForGood, MoneyType.GOLD, Price, () => VezNetworkManger.Web?.ReqChangeOption(item.item_idx, option, isFree));
    }
}
