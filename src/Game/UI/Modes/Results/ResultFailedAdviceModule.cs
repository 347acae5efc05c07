using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>Three ways to grow stronger, straight from a lost battle.</summary>
public sealed class ResultFailedAdviceModule : MonoUIModule
{
    public void OnClick_GotoInven() => Leave(LobbyModeType.MODE_INVEN);

    public void OnClick_GotoRune() => Leave(LobbyModeType.MODE_RUNE);

    public void OnClick_GotoSkill() => Leave(LobbyModeType.MODE_SKILL);

    static void Leave(LobbyModeType to) => Bus?.EndStage(to);
}
