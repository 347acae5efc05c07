using Engine.Core;

namespace Game.Render;

/// <summary>Marks an effect of the inventory. It does nothing itself.</summary>
public sealed class LobbyInvenEffect : Component;
