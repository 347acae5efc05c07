using Engine.Core;
using Rules.Tables;

namespace Game.Render;

/// <summary>The rune behind a spirit that can possess.</summary>
public sealed class LobbyPossessionRuneEffect : Component
{
    public void ShowEffect(PossessionType _eType) => GameObject.SetActive(_eType != PossessionType.NONE);
}
