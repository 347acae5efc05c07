using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Switches on one of several toggles, by its number.</summary>
public sealed class ToggleGroupModule : Component
{
    [Content] Toggle[] m_cToggleGroup = [];

    public int InitIndex { get; private set; }

    public void SetInitIndex(int iInitIndex) => InitIndex = iInitIndex;

    public void Init()
    {
        for (var i = 0; i < m_cToggleGroup.Length; i++)
            if (m_cToggleGroup[i])
                m_cToggleGroup[i].IsOn = i == InitIndex;
    }

    public void SetToggleActive(bool bIsActive) => GameObject.SetActive(bIsActive);
}
