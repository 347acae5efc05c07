using System.Numerics;
using Engine.Core;
using Game.Render;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

// What is seen of skills and conditions. Tables name an effect by its kind, and none by "0".
partial class SkillLifeObject
{
    /// <summary>What an effect is given to close.</summary>
    protected const float SecondsToClose = 2;

    const float HeroSize = 1.1f;

    static readonly Dictionary<(int Angle, bool Follows), string> guides = [];

    /// <summary>Shows an effect of a skill. Some are as large as the current one reaches.</summary>
    public bool PlaySkillEffect(string szSkillEffect)
    {
        if (KindOf(szSkillEffect) is not { } kind)
            return false;
        var isSized = Tables.CommonEffect.dicCommonEffect.GetValueOrDefault(kind) is { bOneSizeEffect: true };
        var scale = new Vector3(isSized && m_cCurSkillInfo != null ? m_cCurSkillInfo.m_fHitRange : 1);
        VezEffectManager.Instance.PlayEffectCommonRef(kind, 0, GameObject, "SkillEffect" + szSkillEffect, default, scale);
        return true;
    }

    public void PlaySkillAreaEffect(string szSkillEffect) => PlaySkillEffect(szSkillEffect);

    public bool PlaySkillHitEffect(string szSkillEffect) => PlaySkillEffect(szSkillEffect);

    public void PlayPatternStackEffect(string szEffect)
    {
        if (KindOf(szEffect) is { } kind)
            VezEffectManager.Instance.PlayEffectCommonRef(kind, GameObject, szEffect);
    }

    /// <summary>
    /// Shows the effect of a condition, in the place of the same one that it shows already. They are made for heroes: a
    /// larger body would hide them, and wears larger ones.
    /// </summary>
    public void PlayConditionEffect(string szConditionEffect)
    {
        if (KindOf(szConditionEffect) is not { } kind)
            return;
        VezEffectManager.Instance.StopEffectContext(GameObject, szConditionEffect);
        VezEffectManager.Instance.PlayEffectCommonRef(kind, 0, GameObject, szConditionEffect, default, new(Math.Max(1, Size / HeroSize)));
    }

    /// <summary>From its middle to its edge, at scale 1.</summary>
    float Size => m_cNavMeshAgent ? new Vector2(m_fNavRadiusOri, m_cNavMeshAgent.Height / 2).Length() : 0;

    public void StopConditionEffect(string szConditionEffect)
    {
        if (KindOf(szConditionEffect) != null)
            VezEffectManager.Instance.StopEffectContextWithAnimator(GameObject, szConditionEffect, SecondsToClose);
    }

    public static void PreLoadConditionEffect(string szConditionEffect)
    {
        if (KindOf(szConditionEffect) is { } kind)
            VezEffectManager.Instance.PreLoadEffect(kind);
    }

    /// <param name="bFollow">It moves with the actor.</param>
    public override void SetShowSkillAngleGuide(float fHideDelayTime, bool bFollow)
    {
        if (m_cCurSkillInfo is not { } skill || KindOf(GuideOf(skill, bFollow)) is not { } kind)
            return;
        var isStrip = skill.m_eGridType == GridType.QUAD;
        var reach = skill.m_fHitRange + (isStrip || skill.m_iHitAngle == 360 ? 0 : GetRange());
        var offset = Transform.Forward * AddHitPos.Z + Transform.Right * AddHitPos.X + new Vector3(0, 0.1f, 0);
        var scale = isStrip ? new Vector3(skill.m_fHitWidth, 1, reach) : new(reach);
        if (VezEffectManager.Instance.PlayEffectCommonRef(kind, 0, GameObject, GuideOf(skill, bFollow), offset, scale, AddHitAngle)
            is not { } guide)
            return;
        guide.GetBelow<StrikeMark>()?.FillIn(SecondsToBlow ?? fHideDelayTime);
        VezEffectManager.Instance.CloseLater(guide, fHideDelayTime, SecondsToClose); // also if the actor is gone by then
    }

    static string GuideOf(SkillInfo skill, bool follows)
    {
        var angle = skill.m_eGridType == GridType.QUAD ? -1 : skill.m_iHitAngle;
        return guides.TryGetValue((angle, follows), out var known) ? known
            : guides[(angle, follows)] = $"Area_Pre_{(angle < 0 ? "Square" : angle)}{(follows ? "_Move" : "")}";
    }

    /// <summary>Makes now what a skill needs, so that none of it is made in the midst of a fight.</summary>
    internal void GetReadyFor(uint uiSkillCode)
    {
        var clip = GetSkillAniName(uiSkillCode);
        if (clip == "")
            return;
        Boxed.Of(uiSkillCode);
        var skill = Tables.Skill.Collection[uiSkillCode];
        var events = m_cEventInfo.EventsOf(clip);
        for (var i = 0; i < events.Kinds.Length; i++)
            if (events.Kinds[i] == eAniEventType.Event_ShowSkillGuide
                && KindOf(GuideOf(skill, MotionParam.Int(events.arrParam2[i]) != 0)) is { } kind)
                VezEffectManager.Instance.KeepReady(kind, GameObject);
    }

    static eCommonEffect? KindOf(string name) =>
        Names<eCommonEffect>.Find(name) is not eCommonEffect.None and var kind ? kind : null;
}
