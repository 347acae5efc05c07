using Engine.Core;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A kind of stone, whether the hero has any or not.</summary>
public sealed class CoreStoneModule : Component
{
    [Content] RewardItem m_stone;

    /// <param name="id">0 hides it.</param>
    public void SetInfo(uint id, bool isChosen)
    {
        GameObject.SetActive(id != 0);
        if (id == 0)
            return;
        m_stone.SetInfo(new(RewardType.MATERIAL, id, MyHero.GetMaterialCount(id)), false);
        m_stone.SetSelect(isChosen);
    }
}
