using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// A rune rises to the next grade, with others of its colour and grade. Without a target, the next one that is added
/// becomes it.
/// </summary>
public sealed class RunePromotionModule : RuneWorkPanel
{
    const uint TakesSuch = 207030031;

    [Content] InvenScrollRune m_cTargetItem;
    [Content] Text m_txtNotSlotItems;

    RuneData? Target => MyHero.GetRune(TargetIdx);

    protected override int Needed => Target?.context.m_iPromotionRuneNum ?? int.MaxValue;
    protected override int m_iUseGold => Target!.context.m_iPromotionGold;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyRunePromotion;

    public override void OnRefresh()
    {
        base.OnRefresh();
        m_cTargetItem.Show(Target != null);
        m_cTargetItem.SetInfo(Target);
        m_txtNotSlotItems.Show(Target == null || Chosen.Count < Needed);
        if (Target == null)
            m_txtNotSlotItems.SetText(Texts.ChooseRunes);
        else
            m_txtNotSlotItems.SetTextFormat(TakesSuch, Needed - Chosen.Count, CommonUtil.GetGradeText(Target.context.m_eGrade));
    }

    public void SetResultRune() => InitSelectItem(0);

    protected override void Begin(long idx)
    {
        Runes.SetSelectMode(RuneSelectMode.RunePromotion);
        InitSelectItem(idx);
    }

    protected override void AddItem(long idx)
    {
        if (Target != null)
            base.AddItem(idx);
        else if (!Refuse.Briefly(MyHero.GetRune(idx)?.grade >= (int)GradeType.GRADE_ANCIENT, Texts.NothingAboveAncient))
            InitSelectItem(idx);
    }

    protected override void RemoveItem(long idx)
    {
        if (idx == TargetIdx)
            InitSelectItem(0);
        else
            base.RemoveItem(idx);
    }

    protected override void Send() => Web?.ReqRunePromotion(TargetIdx, Chosen);

    void InitSelectItem(long idx)
    {
        Aim(idx);
        NarrowTo(idx);
    }
}
