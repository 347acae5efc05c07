using Engine.Core;
using Engine.Graphics;
using Game.Render;

namespace Game.UI.Lobby;

/// <summary>Light and distance of a place of the lobby.</summary>
[Record]
public sealed class LobbySectorEnvironment
{
    public Color directionalLightColor = Color.White;
    public float directionalLightIntensity = 1;
    public Color fogColor = Color.White;
    public float fogHeight = 1000;
    public float fogDensity = 1;
    public float fogStart = 10;
    public float fogEnd = 100;

    public void CopyEnvironmentSetting(GraphicOptionInfo level)
    {
        level.directionalLightColor = directionalLightColor;
        level.directionalLightIntensity = directionalLightIntensity;
        level.fogColor = fogColor;
        level.fogHeight = fogHeight;
        level.fogDensity = fogDensity;
        level.fogStart = fogStart;
        level.fogEnd = fogEnd;
    }
}
