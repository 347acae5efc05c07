using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

public enum FilterType
{
    SELL = 0,
    DICOMPOSITION = 1,
}

/// <summary>
/// Sells many things at once: all that fit the boxes which the player has ticked. The device remembers each box, under the name
/// of the bag and its own.
/// </summary>
public abstract class BaseFilter : ModulePopup
{
    /// <summary>Something that fits, with the gold or the material that it brings.</summary>
    protected readonly record struct Candidate(long Idx, int Worth);

    const string m_pathGold = "UI/UI_Icon/Icon_Gold", m_pathMaterial = "UI/UI_Icon/Icon_Material_01";
    const uint SellMany = 207020015, TakeManyApart = 207020014, Precious = 207090067;

    /// <summary>The boxes of each group, in the order of their enumeration.</summary>
    [Content] protected List<Toggle> m_arrEquipType = [], m_arrGrade = [], m_arrAttribute = [];

    [Content] Text m_moduleTitle, m_txtItemCount, m_txtResultCount, m_txtNote;
    [Content] Image m_iconResult;
    [Content] ExtendedButton m_cConfirmButton;

    protected FilterType m_filterType;
    protected readonly List<long> m_selectedItemList = [];
    long m_count;
    bool isLoading;

    /// <summary>What the names of its boxes begin with on the device.</summary>
    protected abstract string BagName { get; }

    /// <param name="type">That of the bag.</param>
    public static void Open(PopupUIType type, FilterType filter) => Bus?.ShowHighPopupUI(type, filter);

    IEnumerable<Toggle> Boxes => m_arrEquipType.Concat(m_arrGrade).Concat(m_arrAttribute);

    public void OnClickCheck()
    {
        if (isLoading)
            return;
        SaveFilter();
        CheckInventory();
    }

    void SaveFilter()
    {
        foreach (var box in Boxes)
            Now.SetFilter(BagName + box.Name, box.IsOn);
    }

    public void OnClickConfrim()
    {
        if (m_filterType == FilterType.SELL && Refuse.Purse(m_count))
            return;
        List<long> chosen = [.. m_selectedItemList];
        if (Warning is not 0 and var warning)
            MessagePopupExtension.ConfirmDlg(warning, Go, null);
        else
            Go();

        void Go()
        {
            Send(chosen);
            OnHide();
        }
    }

    protected override void OnShow(object? argument) => ShowFilter((FilterType)argument!);

    void ShowFilter(FilterType type)
    {
        m_filterType = type;
        isLoading = true;
        foreach (var box in Boxes)
            box.IsOn = Now.GetFilter(BagName + box.Name);
        isLoading = false;
        var isSale = m_filterType == FilterType.SELL;
        m_moduleTitle.SetText(isSale ? SellMany : TakeManyApart);
        CommonUtil.SetIcon(isSale ? m_pathGold : m_pathMaterial, m_iconResult);
        CheckInventory();
    }

    /// <summary>All things that fit the ticked boxes and may be parted with.</summary>
    protected abstract IEnumerable<Candidate> GetFilterItemList();

    /// <summary>A question to ask first, about what is chosen; 0 for none.</summary>
    protected virtual uint Warning => 0;

    /// <summary>What the player may not know of what is chosen.</summary>
    protected virtual string Note => TellCount(Precious, m_selectedItemList.Count(IsPrecious));

    /// <summary>Whether a thing has a high grade, or was made stronger.</summary>
    protected virtual bool IsPrecious(long idx) => false;

    protected static string TellCount(uint text, int count) =>
        count > 0 ? TemplateExtension.GetTextFormat(text, count) : "";

    protected abstract void Send(List<long> chosen);

    protected bool CheckGradeFilter(int grade) => IsTicked(m_arrGrade, grade);

    protected bool CheckAttributeFilter(int attribute) => IsTicked(m_arrAttribute, attribute);

    /// <param name="number">Of a member of the group's enumeration, from 1 on.</param>
    protected static bool IsTicked(List<Toggle> group, int number) =>
        number >= 1 && number <= group.Count && group[number - 1].IsOn;

    void CheckInventory()
    {
        m_selectedItemList.Clear();
        m_count = 0;
        foreach (var (idx, worth) in GetFilterItemList().Take(Bags.MostAtOnce)
            .TakeWhile(next => m_count + next.Worth <= Bags.MostGold))
        {
            m_selectedItemList.Add(idx);
            m_count += worth;
        }
        m_txtItemCount.SetTextFormat(Texts.SoManyChosen, m_selectedItemList.Count);
        m_txtResultCount.Value = CommonUtil.Amount(m_count);
        m_txtNote.Value = Note;
        m_cConfirmButton.interactable = m_selectedItemList.Count > 0;
    }
}
