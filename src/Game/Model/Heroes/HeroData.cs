namespace Game.Model;

/// <summary>One hero with everything that is theirs.</summary>
public sealed partial class HeroData : BaseNetData
{
}
