using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>One page of runes with its slots, and the buttons that lead to the others.</summary>
public sealed class InventoryRunePage : Component
{
    [Content] List<InventoryRunePageSlot> m_SlotList = [];
    [Content] List<InventoryRunePageButton> m_RunePageButton = [];
    [Content] EffectSpot m_circleEffect, m_AddtoryEffect;
    [Content] Text m_txtRunePageName;
    [Content] GameObject m_txtRuneIsActive, m_goChooseSlot, m_btnPrev, m_btnNext;

    /// <summary>The page on the first button.</summary>
    uint m_iButtonListPage = 1;

    public uint CurrentPageId { get; private set; } = 1;

    /// <summary>The rune that waits for a slot; 0 for none.</summary>
    public long CurrentRuneIdx { get; private set; }

    /// <summary>The server's index of the page that is shown; it has to be open.</summary>
    public long CurrentPageIdx => MyHero.GetRunePageIdxByPageId(CurrentPageId);

    static int PageCount => Tables.ItemRunePage.Collection.Count;

    /// <summary>The first page, and no rune that waits.</summary>
    public void SetRunePage()
    {
        m_iButtonListPage = 1;
        CurrentPageId = 1;
        CurrentRuneIdx = 0;
    }

    public void ShowRunePage(uint uPageID)
    {
        CurrentPageId = uPageID;
        Refresh();
    }

    /// <summary>Lights the slots that a rune fits into, on whichever page is shown.</summary>
    /// <param name="runeIdx">0 for none.</param>
    public void Equip(long runeIdx)
    {
        CurrentRuneIdx = runeIdx;
        Refresh();
    }

    public void NextButtonList() => TurnButtons(1);

    public void PrevButtonList() => TurnButtons(-1);

    void TurnButtons(int way)
    {
        var first = m_iButtonListPage + way * m_RunePageButton.Count;
        if (first >= 1 && first <= PageCount)
            m_iButtonListPage = (uint)first;
        Refresh();
    }

    public void Refresh()
    {
        var page = MyHero.GetRunePage(CurrentPageId);
        var waiting = page == null ? null : MyHero.GetRune(CurrentRuneIdx);
        for (var i = 0; i < m_SlotList.Count; i++)
        {
            var colour = Forge.ColorOfSlot(CurrentPageId, i + 1);
            m_SlotList[i].SetInfo(i + 1, colour, page?.GetRuneIdxBySlot(i + 1), isLit: waiting?.context.m_eEquipSlot == colour);
        }

        ShowPageActive(isChoosing: waiting != null);
        SetRunePageButton();
    }

    void ShowPageActive(bool isChoosing)
    {
        var isInUse = MyHero.GetRunePageEquiped(CurrentPageId) > 0;
        m_txtRunePageName.SetText(Tables.ItemRunePage.FindContext(CurrentPageId, true)!.m_uNameStringTIDRef);
        m_txtRuneIsActive.SetActive(isInUse && !isChoosing);
        m_goChooseSlot.SetActive(isChoosing);
        m_circleEffect.Keep(!isInUse);
        m_AddtoryEffect.Keep(isInUse);
    }

    void SetRunePageButton()
    {
        for (var i = 0; i < m_RunePageButton.Count; i++)
            m_RunePageButton[i].SetInfo(m_iButtonListPage + (uint)i, isShown: m_iButtonListPage + i == CurrentPageId);
        m_btnPrev.SetActive(m_iButtonListPage > 1);
        m_btnNext.SetActive(m_iButtonListPage + m_RunePageButton.Count <= PageCount);
    }
}
