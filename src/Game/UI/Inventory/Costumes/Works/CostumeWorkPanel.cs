using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A work on a costume that takes one other. It closes when nothing more can be made of its target.</summary>
public abstract class CostumeWorkPanel : PickingPanel
{
    [Content] InvenScrollCostume m_targetCostume, m_materialCostume, m_resultCostume;
    [Content] Text m_txtTargetName, m_txtMaterialName, m_txtResultName;
    [Content] GameObject m_txtNeedMaterial;

    /// <summary>What there is to know beside the price: the chance and what a failure costs, or the tickets.</summary>
    [Content] Text m_txtNote;

    protected abstract CostumeSelectMode Mode { get; }

    /// <summary>Asks for the other costume.</summary>
    protected abstract uint ChooseOne { get; }

    Costume? m_targetCostumeData => MyHero.GetCostume(TargetIdx);
    Costume? m_materialCostumeData => Chosen is [var idx] ? MyHero.GetCostume(idx) : null;

    public sealed override void OnRefresh()
    {
        if (m_targetCostumeData is not { } target || !CanWorkOn(target))
        {
            OnHide();
            return;
        }
        Show(target, m_targetCostume, m_txtTargetName);
        Show(m_materialCostumeData, m_materialCostume, m_txtMaterialName);
        Show(m_materialCostumeData is { } other ? Foretell(target, other) : null, m_resultCostume, m_txtResultName);
        m_txtNeedMaterial.SetActive(m_materialCostumeData == null);
        m_txtNote.Value = ShowTerms(target);
        m_btnConfirm.SetInteractable(m_materialCostumeData != null, _useButton: true); // it still says what is missing

        static void Show(Costume? costume, InvenScrollCostume tile, Text name)
        {
            tile.Show(costume != null);
            tile.SetInfo(costume);
            if (costume == null)
                name.Value = "";
            else
                CostumeSetting.SetCostumeName(costume, name, isGradeColor: true);
        }
    }

    public void OnClickStart()
    {
        if (!Refuse.If(m_materialCostumeData == null, ChooseOne))
            Ask(m_targetCostumeData!, m_materialCostumeData!.CostumeIdx);
    }

    protected sealed override void Begin(long idx)
    {
        var list = (CostumeScrollModule)List;
        list.SetTab(MyHero.GetCostume(idx)!.context.m_eMainClass);
        list.SetSelectMode(Mode);
        Aim(idx);
    }

    protected sealed override void AddItem(long idx) => ChooseOnly(idx);

    protected abstract bool CanWorkOn(Costume target);

    /// <summary>A stand-in for what comes of it, if all goes well.</summary>
    protected abstract Costume Foretell(Costume target, Costume other);

    /// <summary>Writes the price on the button.</summary>
    /// <returns>The note above it.</returns>
    protected abstract string ShowTerms(Costume target);

    protected abstract void Ask(Costume target, long other);

    protected static Costume StandIn(ItemCostumeInfo row, int awake, int look, int color = 0)
    {
        var costume = Costume.Create(row);
        costume.Awake = awake;
        costume.CustomizeId = look;
        costume.CostumeColor = color;
        return costume;
    }

    protected static string TicketNote(uint ticket)
    {
        var name = new RewardInfo(RewardType.MATERIAL, ticket, 1).Name;
        return $"{name}  {CommonUtil.GetNeedText(MyHero.GetMaterialCount(ticket), 1)}";
    }
}
