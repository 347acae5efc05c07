using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>One of the things that a recipe takes, and how much there is of it.</summary>
public sealed class ProductionMaterialModule : Component
{
    [Content] IconModule m_cIcon = new();
    [Content] Text m_cName, m_cMaterialCount;
    [Content] GameObject m_goEquipMaterialSelectButton;

    ProductionEntityBase m_cEntity = null!;

    bool IsGear => m_cEntity.TableType == CraftMaterialTableType.ITEMEQUIP;

    /// <param name="entity">None hides it.</param>
    /// <param name="isPicked">If it is gear, the player has said which piece.</param>
    public void SetInfo(ProductionEntityBase? entity, int makeCount, bool isPicked)
    {
        GameObject.SetActive(entity != null);
        if (entity == null)
            return;
        m_cEntity = entity;
        ProductionUtil.SetIcon(entity, m_cIcon, m_cName);
        entity.SetMaterialCount(m_cMaterialCount, makeCount);
        m_goEquipMaterialSelectButton.SetActive(IsGear && !isPicked);
    }

    public void OnClickPickupInfo() =>
        RootInfoPreview.Open(IsGear ? RewardType.ITEMEQUIP : RewardType.MATERIAL, m_cEntity.ID);

    public void ShowEquipItemScroll() => Bus?.OnShowManufacturEquipItemScroll(m_cEntity.ID);
}
