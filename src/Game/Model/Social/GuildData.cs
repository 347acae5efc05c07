namespace Game.Model;

/// <summary>A guild as others see it.</summary>
public sealed class GuildData : BaseNetData
{
}
