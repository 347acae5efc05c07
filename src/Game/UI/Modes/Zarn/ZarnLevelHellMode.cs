using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The way to hell and back, and the points that its stages cost.</summary>
[Record]
public sealed class ZarnLevelHellMode
{
    const uint ToHell = 251010009, BackFromHell = 251010010;

    [Content] ExtendedButton m_toggleHellMode;
    [Content] Slider m_sliderHellModeGuage;
    [Content] Text m_textHellModePoint;
    [Content] LobbyAlram m_hellModeBadge;

    /// <summary>For what waits on the other side.</summary>
    public LobbyAlram Badge => m_hellModeBadge;

    public static int NeedOf(ZarnCategory category, ZarnLevel level) =>
        Tables.Zarn.GetZarnLevelInfo(category, level, ModeType.ZARN_HELL).m_iHellOpenPoint;

    public static int PointsIn(ZarnCategory category) =>
        MyHero.ZarnCategoryInfo.GetValueOrDefault((int)category)?.HellPoint ?? 0;

    /// <summary>How full a gauge is. Where nothing is needed, it is full.</summary>
    public static float Share(float current, int need) => need > 0 ? Math.Min(1, current / need) : 1;

    public void SetHellPoint(ZarnCategory category, ZarnLevel level, bool isHell)
    {
        var current = PointsIn(category);
        var need = NeedOf(category, level);
        m_textHellModePoint.Value = $"<color={(current < need ? "#ffffff" : "#ffff00")}>{current}</color> / {need}";
        m_sliderHellModeGuage.Value = Share(current, need);
        m_toggleHellMode.SetText(isHell ? BackFromHell : ToHell);
    }
}
