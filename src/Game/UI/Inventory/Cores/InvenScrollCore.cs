using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A core or a stack of its stones, in a list or alone.</summary>
public sealed class InvenScrollCore : ThingTile
{
    [Content] Text? m_cStoneCount, m_cEnchantCount;

    public CoreScrollItemType m_eItemType { get; private set; }

    protected override void Draw(object? data)
    {
        if (data is CoreScrollDataBase entry)
            data = (object?)entry.CoreData ?? entry.StoneData;
        switch (data)
        {
            case Core { Context: { } row } core:
                m_eItemType = (CoreScrollItemType)row.m_eCoreSlotType;
                Draw(core.CoreIdx, row.m_uID, row.m_szIcon, GradeType.GRADE_NORMAL, core.LockFlag);
                SetUse(core.Equipped);
                ShowNewGet(IsRow && VezBadgeManager.Instance.GetIsNewCore(core.CoreIdx));
                CommonUtil.SetPlus(core.Level, m_cEnchantCount);
                m_cStoneCount.Show(false);
                break;
            case ItemCoreEnchantMaterial stone:
                m_eItemType = CoreScrollItemType.Material;
                Draw(stone.ServerIdx, stone.TemplateId, stone.IconPath, stone.Grade);
                CommonUtil.SetCount(stone.Count > 1 ? stone.Count : 0, m_cStoneCount);
                m_cEnchantCount.Show(false);
                break;
        }
    }
}
