using Engine.Core;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A costume, in a list or alone.</summary>
public sealed class InvenScrollCostume : ThingTile
{
    /// <summary>One for each step of awakening.</summary>
    [Content] List<GameObject> ListStarGrade = [];

    public void SetInfo(Costume? data) => SetInfo(data, null);

    public void SetStarGrade(int grade)
    {
        for (var i = 0; i < ListStarGrade.Count; i++)
            ListStarGrade[i].SetActive(i < grade);
    }

    protected override void Draw(object? data)
    {
        if (data is not Costume costume)
            return;
        var id = (uint)costume.CostumeId;
        var attribute = costume.context.m_eItemAttribute;
        Draw(costume.CostumeIdx, id, costume.iconPath, (GradeType)costume.Grade, costume.IsLock, attribute);
        SetUse(costume.Equipped);
        SetStarGrade(costume.Awake);
        ShowNewGet(IsRow && VezBadgeManager.Instance.GetIsNewCostum(costume.CostumeIdx));
    }
}
