using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The doors of one dungeon at one difficulty: once as they are, and once in hell.</summary>
public sealed class ZarnLevelMap : Component
{
    [Content] GameObject m_panelStages, m_panelHellStages;

    /// <param name="stages">Of one mode, in their order.</param>
    public void SetStageButtons(List<ZarnInfo> stages, Action<ZarnInfo> onClick)
    {
        var isHell = stages[0].IsHell();
        m_panelStages.Show(!isHell);
        m_panelHellStages.Show(isHell);
        var doors = (isHell ? m_panelHellStages : m_panelStages).GetAllBelow<ZarnLevelSlotItem>(inactive: true);
        foreach (var (i, door) in doors.Index())
            door.SetInfo(stages.ElementAtOrDefault(i), onClick);
    }
}
