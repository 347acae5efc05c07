using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// The colours of a costume: those of its grades, as far as the hero has had them. It is opened with the costume's
/// index.
/// </summary>
public sealed class CostumeColorModule : ModulePopup
{
    const uint NotFoundYet = 211080012;

    [Content] CostumeSlotItem m_originCostume;
    [Content] Text m_txtName;
    [Content] List<CostumeSlotItem> m_lstCostumeColor = [];

    /// <summary>The mark on each colour, for the one that is chosen.</summary>
    [Content] List<GameObject> m_marks = [];

    long m_lCostumeIDX;
    int chosen; // -1 until the one in use is known
    List<ItemCostumeInfo> looks = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCostumeColor;

    public static CostumeColorModule? Open(long idx) =>
        Screens.ShowSubPopupUI<CostumeColorModule>(PopupUIType.LobbyCostumeColor, idx);

    protected override void OnShow(object? argument)
    {
        m_lCostumeIDX = (long)argument!;
        chosen = -1;
        OnRefresh();
    }

    public override void OnRefresh()
    {
        if (MyHero.GetCostume(m_lCostumeIDX) is not { } costume)
        {
            OnHide();
            return;
        }
        looks = Tailor.Colours(costume.Look);
        var inUse = costume.CostumeColor > 0 ? costume.CostumeColor - 1 : Math.Max(0, looks.IndexOf(costume.Look));
        m_originCostume.SetCostume(costume);
        m_txtName.SetText(costume.nameStringID);
        for (var i = 0; i < m_lstCostumeColor.Count; i++)
        {
            m_lstCostumeColor[i].SetCostume(i < looks.Count ? Costume.Create(looks[i]) : null);
            m_lstCostumeColor[i].SetLock(i < looks.Count && IsLocked(i));
            m_lstCostumeColor[i].SetUse(i == inUse);
        }
        OnReplaceChecker(chosen < 0 ? inUse : chosen);
    }

    public override void OnDispose()
    {
        base.OnDispose();
        ResetCostume();
        Bus?.OnLobbyInfoRefresh();
    }

    /// <summary>What was only tried on comes off.</summary>
    static void ResetCostume() => Actors.DressHero();

    /// <summary>The hero tries it on, also one that is locked.</summary>
    public void OnClickSlotItem(int slot)
    {
        OnReplaceChecker(slot);
        Actors.EquipOutfit(new(looks[slot]), isCollectionView: true);
    }

    public void OnClickChangeColor()
    {
        if (!Refuse.If(IsLocked(chosen), NotFoundYet))
            Web?.ReqCostumeColor(m_lCostumeIDX, (CostumeColor)(chosen + 1));
    }

    bool IsLocked(int slot) =>
        slot >= looks.Count || slot > 0 && MyHero.GetCollectionData(looks[slot]) is not { IsGet: true };

    void OnReplaceChecker(int slot)
    {
        chosen = slot;
        for (var i = 0; i < m_marks.Count; i++)
            m_marks[i].SetActive(i == slot);
    }
}
