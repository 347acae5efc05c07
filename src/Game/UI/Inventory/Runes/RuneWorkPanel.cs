using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A work that uses up a number of runes which are alike.</summary>
public abstract class RuneWorkPanel : PickingPanel
{
    const uint NoMoreRoom = 200020107;

    [Content] BaseMultiSelect m_liItems;

    protected LobbyRuneInventoryScroll Runes => (LobbyRuneInventoryScroll)List;

    /// <summary>How many it takes.</summary>
    protected abstract int Needed { get; }

    protected abstract int m_iUseGold { get; }

    public override void OnRefresh()
    {
        var isReady = Chosen.Count >= Needed;
        m_liItems.ShowSelectItem([.. Chosen.Select(MyHero.GetRune)], null);
        m_btnConfirm.interactable = isReady;
        m_btnConfirm.SetPrice(MoneyType.GOLD, isReady ? m_iUseGold : 0);
    }

    public void OnClickStart()
    {
        if (!Refuse.Gold(m_iUseGold))
            Send();
    }

    protected abstract void Send();

    /// <summary>A free place was pressed: all of them take what fits.</summary>
    public void OnClickFreePlace()
    {
        var fitting = Runes.GetFitting()
            .Where(idx => idx != TargetIdx && !Chosen.Contains(idx))
            .Take(Needed - Chosen.Count).ToList();
        if (Refuse.Briefly(Runes.Like == null, Texts.ChooseRunes)
            || Refuse.Briefly(fitting.Count == 0, Texts.NoOtherRuneLikeIt))
            return;
        HidePreview(); // what it offers to add may be among them
        fitting.ForEach(AddItem);
        ShowChoice();
    }

    protected override void AddItem(long idx)
    {
        if (!Refuse.Briefly(Chosen.Count >= Needed, NoMoreRoom))
            Chosen.Add(idx);
    }

    /// <summary>The list shows only what is like that rune; 0 for all.</summary>
    protected void NarrowTo(long idx)
    {
        HidePreview(); // what it shows may be used up by now, or fit no more
        Runes.SetSelectTypeScroll(idx);
        Bus?.OnLobbyInfoRefresh();
    }
}
