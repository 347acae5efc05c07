using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Three runes of one grade become another.</summary>
public sealed class RuneComposeModule : RuneWorkPanel
{
    /// <summary>What has come of the last three.</summary>
    [Content] InvenScrollRune m_cTargetItem;

    [Content] Text m_txtResultName;
    [Content] EffectSpot m_resultEffect;

    protected override int Needed => Forge.RunesToCompose;
    protected override int m_iUseGold => MyHero.GetRune(Chosen[^1])!.context.m_iComposeGold;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyRuneCompose;

    public void SetResultRune(long runeIdx)
    {
        Aim(0);
        NarrowTo(0);
        ShowResult(MyHero.GetRune(runeIdx));
        m_resultEffect.Play();
    }

    protected override void Begin(long idx)
    {
        Runes.SetSelectMode(RuneSelectMode.RuneCompose);
        AddItem(idx);
    }

    protected override void AddItem(long idx)
    {
        base.AddItem(idx);
        ShowResult(null);
        if (Chosen.Count == 1)
            NarrowTo(idx);
    }

    protected override void RemoveItem(long idx)
    {
        base.RemoveItem(idx);
        if (Chosen.Count == 0)
            NarrowTo(0);
    }

    protected override void Send() => Web?.ReqRuneComposition(Chosen);

    void ShowResult(RuneData? rune)
    {
        m_cTargetItem.Show(rune != null);
        m_cTargetItem.SetInfo(rune);
        m_txtResultName.SetText(rune == null ? "" : TemplateExtension.GetText(rune.context.m_uNameStringTIDRef));
    }
}
