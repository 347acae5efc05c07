using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Companions;

public enum FollowResultType { Promotion = 0, Summon = 1 }

/// <summary>A follower has come, or risen. The event that follows its opening fills it.</summary>
public sealed class ResultFollowerPopupUI : UIPopup
{
    [Content] ResultFollowerModule m_ResultFollowModule;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyFollowerResultPopupUI;

    protected override void OnHidePopup() => Bus?.OnShowChangeWarPoint();

    void Fill(Follower record, FollowResultType type) =>
        m_ResultFollowModule.SetInfo(MyHero.GetFollower((uint)record.FollowerId), type);

    public override void OnResultFollowSummon(Follower data) => Fill(data, FollowResultType.Summon);

    public override void OnResultFollowPromotion(Follower data) => Fill(data, FollowResultType.Promotion);
}

/// <summary>The card of a follower who has come or risen.</summary>
public sealed class ResultFollowerModule : Component
{
    const uint HasCome = 207040004, Promoted = 207020047;

    [Content] Text m_txtTitle, m_txtGrade_Before;
    [Content] Portrait m_portrait;
    [Content] FollowerBuffs m_cBuffs;
    [Content] EffectSpot m_objSuccessEffect;

    public void SetInfo(FollowerData? follower, FollowResultType type)
    {
        if (follower == null)
            return;
        var isPromotion = type == FollowResultType.Promotion;
        m_txtTitle.SetText(isPromotion ? Promoted : HasCome);
        m_portrait.SetInfo(follower);
        m_cBuffs.SetInfo(follower.BuffInfo);
        m_txtGrade_Before.Show(isPromotion);
        if (isPromotion)
            CommonUtil.SetGrade(follower.Grade, targetTxt: m_txtGrade_Before, addGrade: -1);
        m_objSuccessEffect.Play();
    }
}
