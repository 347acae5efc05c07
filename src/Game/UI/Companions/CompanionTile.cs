using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>A spirit or a follower in a list: its picture on the ground of its grade, dimmed until it is summoned.</summary>
public abstract class CompanionTile : ThingTile
{
    [Content] Text m_txtName;
    [Content] GameObject m_cDisableIcon;

    protected void Draw(BaseEntity companion, uint name, string icon, GradeType grade, bool isEquipped, bool canGrow)
    {
        Draw(companion.IDX, companion.TID, icon, grade);
        m_txtName.SetText(name);
        m_cDisableIcon.SetActive(companion.IDX == 0);
        SetUse(isEquipped);
        ShowNewGet(canGrow);
    }
}
