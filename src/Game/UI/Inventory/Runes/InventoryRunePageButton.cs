using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Leads to a page of runes, or offers to open it.</summary>
public sealed class InventoryRunePageButton : Component
{
    const uint OneAfterAnother = 207030012, LevelTooLow = 207030009, NewPage = 207030008, ReallyOpen = 207030010;

    [Content] Image m_cPageIcon;
    [Content] GameObject m_goLock, m_goSelect;
    [Content] Text m_txtOpenLevel;
    [Content] EffectSpot m_useEffect;

    ItemRunePageInfo? row;

    /// <summary>It hides itself beyond the last page.</summary>
    public void SetInfo(uint tID, bool isShown)
    {
        row = Tables.ItemRunePage.Collection.GetValueOrDefault(tID);
        GameObject.SetActive(row != null);
        if (row == null)
            return;
        var hero = MyHero;
        CommonUtil.SetIcon(row.m_szIcon, m_cPageIcon);
        m_goSelect.SetActive(isShown);
        var isOpen = hero.IsRunePage(tID);
        m_goLock.SetActive(!isOpen);
        m_txtOpenLevel.SetTextFormat(isOpen ? row.m_uNameStringTIDRef : Texts.Level, row.m_iOpenLevel);
        m_useEffect.Keep(hero.GetRunePageEquiped(tID) > 0);
    }

    public void OnClickPage()
    {
        var hero = MyHero;
        var page = row!;
        if (hero.IsRunePage(page.m_uID))
        {
            Bus?.OnShowRunePage(page.m_uID);
            return;
        }
        if (Refuse.If(page.m_uID > hero.rune_equipped.Count + 1, OneAfterAnother)
            || Refuse.Briefly(hero.level < page.m_iOpenLevel, LevelTooLow))
            return;
        var (money, price) = Forge.PriceOfPage(page);
        Deal.AskToPay(NewPage, ReallyOpen, money, price,
            () => Web?.ReqOpenRunePage((int)page.m_uID, money == MoneyType.CASH));
    }
}
