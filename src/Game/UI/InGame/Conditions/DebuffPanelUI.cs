using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>Opens the note on what makes a floor of a tower harder.</summary>
public sealed class DebuffPanelUI : UIEventMessageHandler
{
    [Content] DebuffPanelInfoUI m_cInfo;

    public override void OnDebuffPanelUI(object? _obj)
    {
        if (_obj is InfiniteTowerInfo floor)
            m_cInfo.SetIniniteDebuffInfo(floor);
    }
}
