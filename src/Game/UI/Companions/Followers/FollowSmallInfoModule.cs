using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>The two icons of what the equipped follower gives, for any screen. It keeps up with the hero by itself.</summary>
public sealed class FollowSmallInfoModule : ToolTipArea
{
    [Content] FollowerBuffs m_goFollower;
    [Content] GameObject m_txtNotFollowerString;

    (long Idx, GradeType Grade) shown = (-1, GradeType.NONE);
    FollowerData? m_cFollowerInfo;

    /// <summary>Tells about the first icon; the second one's own screen tells about that.</summary>
    protected override void Tell(PointerEvent e)
    {
        if (!m_goFollower.IsMain(e.Hit) || m_cFollowerInfo?.BuffInfo is not { } row)
            return;
        var title = TemplateExtension.GetText(row.m_u1stToolTipTitieStringTIDRef);
        MessagePopupExtension.ToolTip(title, FollowerSetting.GetMainBuffText(row), row.m_szOptionIcon, e);
    }

    protected override void OnLateFrame()
    {
        var hero = MyHero;
        if (shown != (hero.EquipFollowerIdx, m_cFollowerInfo?.Grade ?? GradeType.NONE))
            RefreshEquipFollower();
    }

    public void RefreshEquipFollower()
    {
        var hero = MyHero;
        m_cFollowerInfo = hero.GetEquipFollower();
        shown = (hero.EquipFollowerIdx, m_cFollowerInfo?.Grade ?? GradeType.NONE);
        m_goFollower.SetInfo(m_cFollowerInfo?.BuffInfo);
        m_txtNotFollowerString.SetActive(m_cFollowerInfo == null);
    }
}
