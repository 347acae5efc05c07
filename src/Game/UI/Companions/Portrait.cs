using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>A companion's picture on the ground of a grade. Widgets that its template lacks are left out.</summary>
public sealed class Portrait : Component
{
    [Content] Image Icon, Grade;
    [Content] Text? m_txtName, m_txtGrade;
    /// <summary>One for each step of awakening.</summary>
    [Content] List<GameObject> m_objAwakeStars = [];

    public void SetInfo(string icon, uint name, GradeType grade, int stars = 0)
    {
        CommonUtil.SetIcon(icon, Icon);
        CommonUtil.SetGrade(grade, Grade, m_txtGrade);
        m_txtName.SetText(name);
        for (var i = 0; i < m_objAwakeStars.Count; i++)
            m_objAwakeStars[i].SetActive(i < stars);
    }

    /// <param name="addGrade">So many grades higher than it is.</param>
    public void SetInfo(PossessionData spirit, int addGrade = 0) => SetInfo(
        spirit.BigIcon, spirit.PossessionInfo.m_uNameStringTIDRef, (GradeType)spirit.Grade + addGrade, spirit.AwakeStep);

    /// <inheritdoc cref="SetInfo(PossessionData, int)"/>
    public void SetInfo(FollowerData follower, int addGrade = 0) =>
        SetInfo(follower.FollowerInfo.m_szBigIcon, follower.FollowerInfo.m_uNameStringTIDRef, follower.Grade + addGrade);
}
